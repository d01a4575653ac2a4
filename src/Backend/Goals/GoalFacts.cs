using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What a player has done in some time, as far as goals ask for it. A kind of goal is a row here.</summary>
internal sealed class GoalFacts
{
    private static readonly Dictionary<ChallengeGoalType, Func<PlayerRecord.Play, string, int>> Kinds = new()
    {
        [ChallengeGoalType.AnyBonusTile] = (play, _) =>
            play.Squares.Dl + play.Squares.Tl + play.Squares.Dw + play.Squares.Tw,
        [ChallengeGoalType.ClassicGameMoves] = (_, _) => 1,
        [ChallengeGoalType.GreaterThanPoint] = (play, points) => play.Points >= int.Parse(points) ? 1 : 0,
        [ChallengeGoalType.MultipleWordsInTurn] = (play, words) => play.Words.Length >= int.Parse(words) ? 1 : 0,
        [ChallengeGoalType.PlayConsonants] = (play, _) => play.Letters.Count(letter => !IsVowel(letter)),
        [ChallengeGoalType.PlayVowels] = (play, _) => play.Letters.Count(IsVowel),
        [ChallengeGoalType.PlaySpecificLetters] = (play, letter) => play.Letters.Count(laid => laid == letter[0]),
        [ChallengeGoalType.PlayWordsStartingWithLetters] = (play, letter) =>
            play.Words.Count(word => word.StartsWith(letter, StringComparison.OrdinalIgnoreCase)),
        [ChallengeGoalType.PlayWordsEndingWithLetters] = (play, letter) =>
            play.Words.Count(word => word.EndsWith(letter, StringComparison.OrdinalIgnoreCase)),
        [ChallengeGoalType.Points] = (play, _) => play.Points,
        [ChallengeGoalType.TwoLetter] = (play, _) => play.Words.Count(word => word.Length == 2),
        [ChallengeGoalType.WordLength] = (play, length) => play.Words.Count(word => word.Length == int.Parse(length)),
        [ChallengeGoalType.WordsPlayed] = (play, _) => play.Words.Length,
    };

    private readonly List<PlayerRecord.Play> _plays;
    private readonly int _helpers;
    private readonly int _soloStars;
    private readonly int _trophies;

    public GoalFacts(Call call, HqxId player, DateTimeOffset since, DateTimeOffset until)
    {
        var (from, to) = (since.ToUnixTimeSeconds(), until.ToUnixTimeSeconds());
        _plays = from > call.Unix ? [] : PlayFacts.PlaysOf(call, player, from, to);
        _helpers = from > call.Unix ? 0 : call.Feature<Wallet>().CountUsedHelpers(call, player, from, to);
        _soloStars = from > call.Unix ? 0 : SoloChallenges.CountStars(call, player, from, to);
        _trophies = from > call.Unix ? 0 : Trophies.CountWon(call, player, from, to);
    }

    public static bool Knows(ChallengeGoalType type) =>
        type
            is ChallengeGoalType.UseMultipleConsumable
                or ChallengeGoalType.SoloSeriesMasteryStarsGoal
                or ChallengeGoalType.ClubCollectXTrophiesGoal
        || Kinds.ContainsKey(type);

    public int Count(Goal goal) =>
        goal.Type switch
        {
            ChallengeGoalType.UseMultipleConsumable => _helpers,
            ChallengeGoalType.SoloSeriesMasteryStarsGoal => _soloStars,
            ChallengeGoalType.ClubCollectXTrophiesGoal => _trophies,
            _ => _plays.Sum(play => Kinds[goal.Type](play, goal.Subtype ?? "")),
        };

    private static bool IsVowel(char letter) => "AEIOU".Contains(letter);
}
