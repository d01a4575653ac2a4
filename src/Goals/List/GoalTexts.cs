namespace Lexaloo.Goals;

/// <summary>What a goal asks for, in a sentence.</summary>
public static class GoalTexts
{
    /// <summary>For a kind without a sentence.</summary>
    private const string Unknown = "pgl_loc_not_found";

    /// <summary>
    /// The text of each kind, the one for a single time if there is one, the name of the count in it, that of the subtype,
    /// and the noun that goes with the count.
    /// </summary>
    private static readonly Dictionary<ChallengeGoalType, Sentence> Sentences = new()
    {
        [ChallengeGoalType.AnyBonusTile] = new("any_bonus_tile", "anyBonusTile", Noun: "object.tile"),
        [ChallengeGoalType.ClassicGameMoves] = new("number_of_moves", "numberOfMoves", Noun: "object.move"),
        [ChallengeGoalType.ClubCollectXTrophiesGoal] = new(
            "club_collect_x_trophies",
            "numTrophies",
            Noun: "object.Trophy"
        ),
        [ChallengeGoalType.GreaterThanPoint] = new("greater_than_point", "value1", "value2", HasSingular: true),
        [ChallengeGoalType.PlayConsonants] = new("play_consonants", "numConsonantTiles", Noun: "object.consonant"),
        [ChallengeGoalType.PlaySpecificLetters] = new(
            "play_specific_letters_subtype",
            "tileQuantity",
            "specificTile",
            "object.tile"
        ),
        [ChallengeGoalType.PlayVowels] = new("play_vowels", "numVowelTiles", Noun: "object.vowel"),
        [ChallengeGoalType.PlayWordsEndingWithLetters] = new(
            "play_words_ending_with_letter",
            "numWords",
            "wordEndingInTiles",
            "object.word"
        ),
        [ChallengeGoalType.PlayWordsStartingWithLetters] = new(
            "play_words_starting_with_letter_subtype",
            "numWords",
            "wordsStartingInTiles",
            "object.word"
        ),
        [ChallengeGoalType.Points] = new("points", "numTotalPoints", Noun: "object.point", HasSingular: true),
        [ChallengeGoalType.TwoLetter] = new("two_letter", "value", HasSingular: true),
        [ChallengeGoalType.WordLength] = new("word_length", "value1", "value2", "object.word"),
        [ChallengeGoalType.WordsPlayed] = new("words_played", "wordsPlayed", Noun: "object.word"),
    };

    /// <summary>Goals of a chain name all that has to be done, as their progress counts from its beginning.</summary>
    public static string GetDescriptionForGoal(ChallengeGoalModel goal)
    {
        var count = goal.GoalValue;
        return goal.Type switch
        {
            ChallengeGoalType.UseMultipleConsumable => LocMain.NamedText(
                "challenge_goal_type_use_multiple_consumable_any_subtype",
                []
            ),
            ChallengeGoalType.SoloSeriesMasteryStarsGoal => LocMain.NamedText(
                "challenge_goal_type_earn_solo_challenge_mastery_stars_goal_plural",
                new() { ["value"] = count }
            ),
            ChallengeGoalType.MultipleWordsInTurn => LocMain.NamedText(
                count > 1
                    ? "challenge_goal_type_multiple_words_in_turn_subtype_plural"
                    : "tokenized_challenge_goal_type_multiple_words_in_turn",
                new() { ["goalValue"] = count, ["multipleWordsInTurn"] = goal.SubTypeString }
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

    private static string NoText(ChallengeGoalModel goal)
    {
        Log<ChallengeGoalModel>.Warn("No text exists for goal {0}", goal.Type);
        return LocMain.Text(Unknown);
    }

    private sealed record Sentence(
        string Key,
        string Count,
        string? Subtype = null,
        string? Noun = null,
        bool HasSingular = false
    )
    {
        public string For(ChallengeGoalModel goal, int count)
        {
            var values = new Dictionary<string, object?> { [Count] = StringFormatUtility.FormatLong(count) };
            if (Subtype is not null)
                values[Subtype] = goal.SubTypeString;
            if (Noun is not null)
                values[Noun] = LocMain.Noun(Noun, count);
            return LocMain.NamedText(
                $"tokenized_challenge_goal_type_{Key}{(HasSingular && count < 2 ? "_singularindef" : "")}",
                values
            );
        }
    }
}
