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

    /// <summary>What is asked anew after each move.</summary>
    private static readonly Dictionary<AchievementFact, Func<Call, HqxId, int>> OfAllMoves = new()
    {
        [AchievementFact.DifferentWords] = (call, player) =>
            Count(call, $"select count(*) from played_words where player = {player.Value}"),
        [AchievementFact.DaysInRow] = CountDaysInRow,
    };

    /// <summary>What is asked anew after each game.</summary>
    private static readonly Dictionary<AchievementFact, Func<Call, HqxId, int>> OfAllGames = new()
    {
        [AchievementFact.Wins] = static (call, player) => new PlayerRecord(call, player).Counts.WinCount,
        [AchievementFact.NarrowWins] = (call, player) =>
            Count(
                call,
                $"""
                select count(*) from results
                where player = {player.Value} and outcome = 1 and score - other_score between 1 and 20
                """
            ),
        [AchievementFact.Friends] = (call, player) => GamesWithPeople(call, player).Count(),
        [AchievementFact.GamesWithFriends] = (call, player) => GamesWithPeople(call, player).Sum(),
    };

    /// <summary>What other features tell as <see cref="Achieved"/>.</summary>
    private static readonly AchievementFact[] Told = [AchievementFact.Crosswords, AchievementFact.DailyGoals];

    /// <summary>The switches of what not everybody has.</summary>
    private static readonly Dictionary<AchievementFact, string> Features = new()
    {
        [AchievementFact.Crosswords] = "lxo3_crosswords.enabled",
        [AchievementFact.DailyGoals] = "lxo3_personal_goal_list.enabled",
    };

    public static bool Knows(AchievementFact fact) =>
        IsAddedUp(fact) || IsOfMoves(fact) || IsOfGames(fact) || Told.Contains(fact);

    /// <summary>Whether the player can do it at all.</summary>
    public static bool IsPossible(Call call, AchievementFact fact) =>
        !Features.TryGetValue(fact, out var feature) || Settings.IsOn(call, feature);

    public static bool IsAddedUp(AchievementFact fact) => OfPlay.ContainsKey(fact);

    public static bool IsOfMoves(AchievementFact fact) => OfAllMoves.ContainsKey(fact);

    public static bool IsOfGames(AchievementFact fact) => OfAllGames.ContainsKey(fact);

    /// <returns>0 for what is only counted as it happens.</returns>
    public static int Ask(Call call, HqxId player, AchievementFact fact) =>
        (OfAllMoves.GetValueOrDefault(fact) ?? OfAllGames.GetValueOrDefault(fact))?.Invoke(call, player) ?? 0;

    /// <returns>What these moves add.</returns>
    public static int Sum(AchievementFact fact, IEnumerable<PlayerRecord.Play> plays) => plays.Sum(OfPlay[fact]);

    private static int Count(Call call, FormattableString question) => (int)(call.Data.Number(question) ?? 0);

    /// <returns>A number for each opponent who is no practice partner.</returns>
    private static IEnumerable<int> GamesWithPeople(Call call, HqxId player) =>
        call
            .Data.All(
                $"select opponent, won + lost + tied from records where player = {player.Value} and opponent > 0",
                static row => (Opponent: new HqxId(row.GetInt64(0)), Games: row.GetInt32(1))
            )
            .Where(static record => !Partners.Has(record.Opponent))
            .Select(static record => record.Games);

    private static int CountDaysInRow(Call call, HqxId player)
    {
        var (most, row, last) = (0, 0, 0L);
        foreach (
            var day in call.Data.All(
                $"select day from play_days where player = {player.Value} and is_against = 0 order by day",
                static day => day.GetInt64(0)
            )
        )
        {
            row = day == last + TimeUtils.DayInSeconds ? row + 1 : 1;
            (most, last) = (Math.Max(most, row), day);
        }
        return most;
    }
}
