using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player's games, against everybody or one opponent.</summary>
internal sealed class PlayerRecord
{
    private const int GraphPoints = 5;

    private readonly List<Result> _results;

    /// <param name="opponent">Empty for all.</param>
    public PlayerRecord(Call call, HqxId player, HqxId opponent = default)
    {
        _results = call.Data.All(
            opponent.IsEmpty()
                ? (FormattableString)
                    $"""
                    select opponent, game, time, score, other_score, outcome, is_whole from results
                    where player = {player.Value} order by time, game
                    """
                : $"""
                select opponent, game, time, score, other_score, outcome, is_whole from results
                where player = {player.Value} and opponent = {opponent.Value} order by time, game
                """,
            static row => new Result(
                new HqxId(row.GetInt64(0)),
                row.GetInt64(1),
                row.GetInt64(2),
                row.GetInt32(3),
                row.GetInt32(4),
                row.GetInt32(5),
                row.GetBoolean(6)
            )
        );
    }

    public IReadOnlyList<Result> Results => _results;

    public int TotalScore => _results.Sum(result => result.Score);

    public float AverageScore => AverageOf(_results);

    /// <summary>That of the opponents in the same games.</summary>
    public float AverageOtherScore =>
        AverageOf(_results.Select(static result => result with { Score = result.OtherScore }));

    public WinLossCountResponse Counts =>
        new()
        {
            WinCount = _results.Count(result => result.Outcome > 0),
            LossCount = _results.Count(result => result.Outcome < 0),
            TieCount = _results.Count(result => result.Outcome == 0),
        };

    /// <summary>The games won in a row, up to the last one.</summary>
    public int CurrentStreak => _results.AsEnumerable().Reverse().TakeWhile(result => result.Outcome > 0).Count();

    public int BestStreak
    {
        get
        {
            var (best, current) = (0, 0);
            foreach (var result in _results)
                best = Math.Max(best, current = result.Outcome > 0 ? current + 1 : 0);
            return best;
        }
    }

    public HighestGameScoreResponse? HighestGame =>
        _results.MaxBy(result => result.Score) is not { } best
            ? null
            : new HighestGameScoreResponse
            {
                Score = best.Score,
                GameId = best.Game,
                Opponent = best.Opponent,
                Timestamp = best.Time,
            };

    /// <summary>Games of few moves, and those that were given up, say nothing of what a player makes in one.</summary>
    public static float AverageOf(IEnumerable<Result> results) =>
        results
            .Where(static result => result.IsWhole)
            .Select(static result => (float)result.Score)
            .DefaultIfEmpty()
            .Average();

    /// <summary>The average points of a move after each fifth of the moves; the last is that of today.</summary>
    public static Dictionary<string, double> GraphOf(IReadOnlyList<Play> plays) =>
        GraphOf(plays.Count, count => plays.Take(count).Average(static play => play.Points));

    /// <param name="averageOfFirst">Of the points of so many moves, from the first one on.</param>
    /// <inheritdoc cref="GraphOf(IReadOnlyList{Play})"/>
    public static Dictionary<string, double> GraphOf(int moves, Func<int, double> averageOfFirst) =>
        moves == 0
            ? []
            : Enumerable
                .Range(1, GraphPoints)
                .ToDictionary(
                    static point => $"{point}",
                    point => averageOfFirst(Math.Max(point * moves / GraphPoints, 1))
                );

    public static LongestWordResponse? LongestWordOf(IEnumerable<Play> plays) =>
        plays
            .SelectMany(play => play.Words.Select(word => (Word: word, Play: play)))
            .OrderByDescending(found => (found.Word.Length, found.Play.Points))
            .FirstOrDefault()
            is not { Word: { } word, Play: var play }
            ? null
            : new LongestWordResponse
            {
                Word = word,
                Score = play.Points,
                GameId = play.Game,
                Opponent = play.Opponent,
                Timestamp = play.Time,
            };

    public static TopMoveResponse? TopMoveOf(IEnumerable<Play> plays) =>
        plays.MaxBy(play => play.Points) is not { } top
            ? null
            : new TopMoveResponse
            {
                WordsInMove = [.. top.Words],
                Score = top.Points,
                GameId = top.Game,
                Opponent = top.Opponent,
                Timestamp = top.Time,
            };

    internal sealed record Play(
        HqxId Opponent,
        long Game,
        long Time,
        int Points,
        string[] Words,
        int Tiles,
        Squares Squares,
        string Letters = ""
    );

    internal sealed record Result(
        HqxId Opponent,
        long Game,
        long Time,
        int Score,
        int OtherScore,
        int Outcome,
        bool IsWhole
    );
}
