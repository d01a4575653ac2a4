using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>How much a player has done of what achievements count.</summary>
internal static class AchievementFacts
{
    /// <summary>What is added up, move by move.</summary>
    private static readonly Dictionary<AchievementFact, Func<PlayerRecord.Play, int>> OfPlay = new()
    {
        [AchievementFact.LongWords] = play => play.Words.Count(word => word.Length >= 7),
        [AchievementFact.WordPairs] = play => play.Words.Length >= 2 ? 1 : 0,
        [AchievementFact.OrangeSquares] = play => play.Squares.Tw,
        [AchievementFact.SmallMoves] = play => play is { Tiles: <= 2, Points: >= 20 } ? 1 : 0,
        [AchievementFact.LargeMoves] = play => play.Tiles >= 6 ? 1 : 0,
        [AchievementFact.Points] = play => play.Points,
        [AchievementFact.GoodMoves] = play => play.Points >= 40 ? 1 : 0,
    };

    /// <summary>What can be asked at any time.</summary>
    private static readonly Dictionary<AchievementFact, Func<Call, HqxId, int>> OfAll = new()
    {
        [AchievementFact.DifferentWords] = (call, player) =>
            Count(call, $"select count(*) from played_words where player = {player.Value}"),
        [AchievementFact.DaysInRow] = CountDaysInRow,
        [AchievementFact.Wins] = (call, player) =>
            Count(call, $"select count(*) from results where player = {player.Value} and outcome = 1"),
        [AchievementFact.NarrowWins] = (call, player) =>
            Count(
                call,
                $"""
                select count(*) from results
                where player = {player.Value} and outcome = 1 and score - other_score between 1 and 20
                """
            ),
        [AchievementFact.Friends] = (call, player) => OpponentsOf(call, player).Distinct().Count(),
        [AchievementFact.GamesWithFriends] = (call, player) => OpponentsOf(call, player).Count(),
    };

    /// <summary>The switches of what not everybody has.</summary>
    private static readonly Dictionary<AchievementFact, string> Features = new()
    {
        [AchievementFact.Crosswords] = "lxo3_crosswords.enabled",
        [AchievementFact.DailyGoals] = "lxo3_personal_goal_list.enabled",
    };

    /// <summary>Whether the player can do it at all.</summary>
    public static bool IsPossible(Call call, AchievementFact fact) =>
        !Features.TryGetValue(fact, out var feature) || Settings.IsOn(call, feature);

    public static bool IsOfGames(AchievementFact fact) =>
        fact
            is AchievementFact.Wins
                or AchievementFact.NarrowWins
                or AchievementFact.Friends
                or AchievementFact.GamesWithFriends;

    public static bool IsOfMoves(AchievementFact fact) => OfPlay.ContainsKey(fact);

    /// <returns>0 for what is only counted as it happens.</returns>
    public static int Ask(Call call, HqxId player, AchievementFact fact) =>
        OfAll.TryGetValue(fact, out var ask) ? ask(call, player) : 0;

    /// <returns>What these moves add.</returns>
    public static int Sum(AchievementFact fact, IEnumerable<PlayerRecord.Play> plays) => plays.Sum(OfPlay[fact]);

    private static int Count(Call call, FormattableString question) => (int)(call.Data.Number(question) ?? 0);

    /// <summary>Practice partners aren't counted.</summary>
    private static IEnumerable<long> OpponentsOf(Call call, HqxId player) =>
        call
            .Data.All($"select opponent from results where player = {player.Value}", row => row.GetInt64(0))
            .Where(opponent => !Partners.Has(new HqxId(opponent)));

    private static int CountDaysInRow(Call call, HqxId player)
    {
        var shift = GameDay.Of(call.Now).ToUnixTimeSeconds() % TimeUtils.DayInSeconds;
        var (most, row, last) = (0, 0, long.MinValue);
        foreach (
            var day in call.Data.All(
                $"""
                select distinct (time - {shift}) / {TimeUtils.DayInSeconds} from plays where player = {player.Value} order by 1
                """,
                day => day.GetInt64(0)
            )
        )
        {
            row = day == last + 1 ? row + 1 : 1;
            (most, last) = (Math.Max(most, row), day);
        }
        return most;
    }
}
