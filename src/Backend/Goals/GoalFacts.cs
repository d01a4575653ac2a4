using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What a player has done in some time, as far as goals ask for it. A kind of goal is a row here.</summary>
internal sealed class GoalFacts(Call call, HqxId player, DateTimeOffset since, DateTimeOffset until)
{
    /// <summary>Stands in a word to spell for a letter that the player hasn't laid yet.</summary>
    private const char Missing = '-';

    private const string Vowels = "AEIOUÄÖÜ";
    private const string RareLetters = "JQXZ";

    /// <summary>What is added up, move by move.</summary>
    private static readonly Dictionary<ChallengeGoalType, Func<PlayerRecord.Play, string, int>> OfPlay = new()
    {
        [ChallengeGoalType.AnyBonusTile] = (play, _) =>
            play.Squares.Dl + play.Squares.Tl + play.Squares.Dw + play.Squares.Tw,
        [ChallengeGoalType.ClassicGameMoves] = (_, _) => 1,
        [ChallengeGoalType.GreaterThanPoint] = (play, points) => play.Points >= int.Parse(points) ? 1 : 0,
        [ChallengeGoalType.Jqxz] = (play, _) => play.Letters.Count(RareLetters.Contains),
        [ChallengeGoalType.MultipleWordsInTurn] = (play, words) => play.Words.Length >= int.Parse(words) ? 1 : 0,
        [ChallengeGoalType.PlayConsonants] = (play, _) => play.Letters.Count(letter => !Vowels.Contains(letter)),
        [ChallengeGoalType.PlayVowels] = (play, _) => play.Letters.Count(Vowels.Contains),
        [ChallengeGoalType.PlaySpecificLetters] = (play, letter) => play.Letters.Count(laid => laid == letter[0]),
        [ChallengeGoalType.PlayWordsStartingWithLetters] = (play, letter) =>
            play.Words.Count(word => word.StartsWith(letter, StringComparison.OrdinalIgnoreCase)),
        [ChallengeGoalType.PlayWordsEndingWithLetters] = (play, letter) =>
            play.Words.Count(word => word.EndsWith(letter, StringComparison.OrdinalIgnoreCase)),
        [ChallengeGoalType.PlayWordsWithLetterNTimes] = (play, letterAndTimes) =>
            letterAndTimes.Split(',') is [var letter, var times]
                ? play.Words.Count(word => word.Count(one => one == letter[0]) >= int.Parse(times))
                : 0,
        [ChallengeGoalType.Points] = (play, _) => play.Points,
        [ChallengeGoalType.TwoLetter] = (play, _) => play.Words.Count(word => word.Length == 2),
        [ChallengeGoalType.WordLength] = (play, length) => play.Words.Count(word => word.Length == int.Parse(length)),
        [ChallengeGoalType.WordsPlayed] = (play, _) => play.Words.Length,
    };

    /// <summary>What other features know.</summary>
    private static readonly Dictionary<ChallengeGoalType, Func<GoalFacts, string, int>> OfFeatures = new()
    {
        [ChallengeGoalType.ClubCollectXTrophiesGoal] = (facts, _) => facts.Ask(Trophies.CountWon),
        [ChallengeGoalType.DailyBoardGoal] = (facts, _) => facts.Ask(DailyChallenge.CountPoints),
        [ChallengeGoalType.PlayLettersFromWord] = (facts, word) =>
            facts.Spell(word).Count(static letter => letter != Missing),
        [ChallengeGoalType.SoloSeriesMasteryStarsGoal] = (facts, _) => facts.Ask(SoloChallenges.CountStars),
        [ChallengeGoalType.SoloSeriesTierCompletion] = (facts, _) => facts.Ask(SoloChallenges.CountWins),
        [ChallengeGoalType.SoloSeriesTierUnlockGoal] = (facts, _) => facts.Ask(SoloChallenges.CountBeaten),
        [ChallengeGoalType.UseConsumable] = (facts, number) =>
            facts.CountHelpers(GoalHelpers.Products.GetValueOrDefault(number, "")),
        [ChallengeGoalType.UseMultipleConsumable] = (facts, _) => facts.CountHelpers(null),
    };

    /// <summary>The switches of what not everybody has.</summary>
    private static readonly Dictionary<ChallengeGoalType, string> Features = new()
    {
        [ChallengeGoalType.CasualGames] = "lxo3_word_wheel.enabled",
        [ChallengeGoalType.ClubCollectXTrophiesGoal] = "lxo3_guilds.enabled",
        [ChallengeGoalType.ClubMatesMove] = "lxo3_guilds.enabled",
        [ChallengeGoalType.DailyBoardGoal] = "lxo3_daily_challenge.feature_enabled",
        [ChallengeGoalType.SoloSeriesMasteryStarsGoal] = "lxo3_solo_series_behavior.solo_series_enabled",
        [ChallengeGoalType.SoloSeriesTierCompletion] = "lxo3_solo_series_behavior.solo_series_enabled",
        [ChallengeGoalType.SoloSeriesTierUnlockGoal] = "lxo3_solo_series_behavior.solo_series_enabled",
    };

    private readonly Lazy<List<PlayerRecord.Play>> _plays = new(() =>
        PlayFacts.PlaysOf(call, player, since.ToUnixTimeSeconds(), until.ToUnixTimeSeconds())
    );

    public static bool Knows(ChallengeGoalType type) =>
        OfPlay.ContainsKey(type) || OfFeatures.ContainsKey(type) || GoalDeeds.Kinds.Contains(type);

    /// <summary>
    /// Whether the player has what it asks for, and there was enough to do when the time began. What is done since then takes
    /// nothing away.
    /// </summary>
    public bool IsInReach(Goal goal) =>
        (!Features.TryGetValue(goal.Type, out var feature) || HasWordSearchesFor(goal) || Settings.IsOn(call, feature))
        && (
            goal.Type != ChallengeGoalType.SoloSeriesTierUnlockGoal
            || SoloChallenges.CountUnbeaten(call, player, since, until) >= goal.Target
        );

    public int Count(Goal goal) =>
        since > call.Now ? 0
        : OfPlay.TryGetValue(goal.Type, out var ofPlay) ? _plays.Value.Sum(play => ofPlay(play, goal.Subtype ?? ""))
        : OfFeatures.TryGetValue(goal.Type, out var ofFeature) ? ofFeature(this, goal.Subtype ?? "")
        : GoalDeeds.Count(call, player, goal.Type, since, until);

    /// <summary>The word as far as the player has laid its letters, in any order.</summary>
    public string Spell(string word)
    {
        var laid = since > call.Now ? [] : _plays.Value.SelectMany(static play => play.Letters).ToList();
        return string.Concat(word.Select(letter => laid.Remove(letter) ? letter : Missing));
    }

    /// <summary>Each day brings one, also without any other puzzle.</summary>
    private bool HasWordSearchesFor(Goal goal) =>
        goal.Type == ChallengeGoalType.CasualGames && goal.Target <= (until - since).TotalDays;

    private int Ask(Func<Call, HqxId, long, long, int> feature) =>
        feature(call, player, since.ToUnixTimeSeconds(), until.ToUnixTimeSeconds());

    private int CountHelpers(string? product) =>
        call.Feature<Wallet>()
            .CountUsedHelpers(call, player, since.ToUnixTimeSeconds(), until.ToUnixTimeSeconds(), product);
}
