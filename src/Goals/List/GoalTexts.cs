namespace Lexaloo.Goals;

/// <summary>What a goal asks for, in a sentence.</summary>
public static class GoalTexts
{
    /// <summary>For a kind without a sentence.</summary>
    private const string Unknown = "pgl_loc_not_found";

    private const string Tokenized = "tokenized_challenge_goal_type_";
    private const string Plain = "challenge_goal_type_";

    /// <summary>
    /// The text of each kind, the one for a single time if there is one, the name of the count in it, that of the subtype,
    /// and the noun that goes with the count.
    /// </summary>
    private static readonly Dictionary<ChallengeGoalType, Sentence> Sentences = new()
    {
        [ChallengeGoalType.AnyBonusTile] = new(Tokenized + "any_bonus_tile", "anyBonusTile", Noun: "object.tile"),
        [ChallengeGoalType.CasualGames] = new(
            Tokenized + "casual_games_goal",
            "numWordWheelPuzzles",
            Noun: "object.puzzle"
        ),
        [ChallengeGoalType.ClaimDailyGoals] = new(Plain + "claim_personal_daily_goals_goal", "goals"),
        [ChallengeGoalType.ClaimPersonalDailyGoals] = new(Plain + "claim_personal_daily_goals_goal", "goals"),
        [ChallengeGoalType.ClassicGameMoves] = new(Tokenized + "number_of_moves", "numberOfMoves", Noun: "object.move"),
        [ChallengeGoalType.ClassicGameWords] = new(
            Tokenized + "words",
            "wordsPlayed",
            Noun: "object.word",
            HasSingular: true
        ),
        [ChallengeGoalType.ClubCollectXTrophiesGoal] = new(
            Tokenized + "club_collect_x_trophies",
            "numTrophies",
            Noun: "object.Trophy"
        ),
        [ChallengeGoalType.ClubMatesMove] = new(Tokenized + "club_mates_moves", "numMoves", Noun: "object.move"),
        [ChallengeGoalType.DailyBoardGoal] = new(Tokenized + "daily_board_goal", "boardGoal", Noun: "object.point"),
        [ChallengeGoalType.DiscoverGamesCreated] = new(
            Tokenized + "discover_games_created",
            "numGamesCreated",
            Noun: "object.game"
        ),
        [ChallengeGoalType.GreaterThanPoint] = new(
            Tokenized + "greater_than_point",
            "value1",
            "value2",
            HasSingular: true
        ),
        [ChallengeGoalType.Jqxz] = new(Tokenized + "jqxz", "goalValue", HasSingular: true),
        [ChallengeGoalType.NewGamesCreated] = new(
            Tokenized + "new_games_created",
            "newGamesCreated",
            Noun: "object.game"
        ),
        [ChallengeGoalType.NewPeople] = new(Tokenized + "new_people", "numGamesStarted"),
        [ChallengeGoalType.PlayConsonants] = new(
            Tokenized + "play_consonants",
            "numConsonantTiles",
            Noun: "object.consonant"
        ),
        [ChallengeGoalType.PlayLettersFromWord] = new(Plain + "play_letters_from_word_subtype", Subtype: "word"),
        [ChallengeGoalType.PlaySpecificLetters] = new(
            Tokenized + "play_specific_letters_subtype",
            "tileQuantity",
            "specificTile",
            "object.tile"
        ),
        [ChallengeGoalType.PlayVowels] = new(Tokenized + "play_vowels", "numVowelTiles", Noun: "object.vowel"),
        [ChallengeGoalType.PlayWordsEndingWithLetters] = new(
            Tokenized + "play_words_ending_with_letter",
            "numWords",
            "wordEndingInTiles",
            "object.word"
        ),
        [ChallengeGoalType.PlayWordsStartingWithLetters] = new(
            Tokenized + "play_words_starting_with_letter_subtype",
            "numWords",
            "wordsStartingInTiles",
            "object.word"
        ),
        [ChallengeGoalType.Points] = new(
            Tokenized + "points",
            "numTotalPoints",
            Noun: "object.point",
            HasSingular: true
        ),
        [ChallengeGoalType.RematchGamesCreated] = new(Tokenized + "rematch_games", "numGames", Noun: "object.game"),
        [ChallengeGoalType.SoloSeriesMasteryStarsGoal] = new(
            Plain + "earn_solo_challenge_mastery_stars_goal_plural",
            "value"
        ),
        [ChallengeGoalType.SoloSeriesTierCompletion] = new(
            Tokenized + "solo_series_tier_completion_goal",
            "value",
            Noun: "object.game"
        ),
        [ChallengeGoalType.SoloSeriesTierUnlockGoal] = new(Plain + "solo_series_tier_unlock_goal_plural", "numMasters"),
        [ChallengeGoalType.TwoLetter] = new(Tokenized + "two_letter", "value", HasSingular: true),
        [ChallengeGoalType.UseMultipleConsumable] = new(Plain + "use_multiple_consumable_any_subtype"),
        [ChallengeGoalType.WordLength] = new(Tokenized + "word_length", "value1", "value2", "object.word"),
        [ChallengeGoalType.WordSearchGamesComplete] = new(
            Tokenized + "word_search_games_complete",
            "numGames",
            Noun: "object.game"
        ),
        [ChallengeGoalType.WordsPlayed] = new(Tokenized + "words_played", "wordsPlayed", Noun: "object.word"),
    };

    /// <summary>Goals of a chain name all that has to be done, as their progress counts from its beginning.</summary>
    public static string GetDescriptionForGoal(ChallengeGoalModel goal)
    {
        var count = goal.GoalValue;
        return goal.Type switch
        {
            ChallengeGoalType.MultipleWordsInTurn => LocMain.NamedText(
                count > 1 ? Plain + "multiple_words_in_turn_subtype_plural" : Tokenized + "multiple_words_in_turn",
                new() { ["goalValue"] = count, ["multipleWordsInTurn"] = goal.SubTypeString }
            ),
            ChallengeGoalType.PlayWordsWithLetterNTimes
                when goal.SubTypeString?.Split(',') is [var letter, var times] => LocMain.NamedText(
                Tokenized + "play_words_with_letter_n_times",
                new() { ["numWords"] = times, ["numSpecificLetter"] = letter }
            ),
            ChallengeGoalType.UseConsumable when HelperOf(goal) is { } helper => LocMain.NamedText(
                Plain + "use_consumable",
                new() { ["numPowerupToUse"] = count, ["powerupID"] = LocMain.Noun($"object.{helper}", count) }
            ),
            _ when Sentences.TryGetValue(goal.Type, out var sentence) => sentence.For(goal, count),
            _ => NoText(goal),
        };
    }

    /// <summary>What the goal before this one in a chain has asked for, if both count the same; else 0.</summary>
    public static int GetPreviousGoalTarget(ChallengeModel challenge, ChallengeGoalModel goal) =>
        challenge.IsChained
        && goal.Index > 0
        && challenge.Progress?.ElementAtOrDefault(goal.Index - 1) is { } before
        && (before.Type, before.SubTypeString) == (goal.Type, goal.SubTypeString)
            ? before.GoalValue
            : 0;

    private static string? HelperOf(ChallengeGoalModel goal) =>
        EconomyManager.PowerupProductIdentifiers.GetValueOrDefault(goal.SubTypeString ?? "");

    private static string NoText(ChallengeGoalModel goal)
    {
        Log<ChallengeGoalModel>.Warn("No text exists for goal {0}", goal.Type);
        return LocMain.Text(Unknown);
    }

    private sealed record Sentence(
        string Key,
        string? Count = null,
        string? Subtype = null,
        string? Noun = null,
        bool HasSingular = false
    )
    {
        public string For(ChallengeGoalModel goal, int count)
        {
            var values = new Dictionary<string, object?>();
            if (Count is not null)
                values[Count] = StringFormatUtility.FormatLong(count);
            if (Subtype is not null)
                values[Subtype] = goal.SubTypeString;
            if (Noun is not null)
                values[Noun] = LocMain.Noun(Noun, count);
            return LocMain.NamedText(HasSingular && count < 2 ? $"{Key}_singularindef" : Key, values);
        }
    }
}
