using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player's words and games, against everybody or one opponent.</summary>
internal sealed class PlayerRecord
{
    private const int GraphPoints = 5;

    private readonly List<Play> _plays;
    private readonly List<Result> _results;

    /// <param name="opponent">Empty for all.</param>
    public PlayerRecord(Call call, HqxId player, HqxId opponent = default)
    {
        _plays = call.Data.All(
            $"""
            select opponent, game, time, points, words, tiles, dl, tl, dw, tw from plays
            where player = {player.Value} and ({opponent.Value} = 0 or opponent = {opponent.Value}) order by time, rowid
            """,
            row => new Play(
                new HqxId(row.GetInt64(0)),
                row.GetInt64(1),
                row.GetInt64(2),
                row.GetInt32(3),
                row.GetString(4).Split(','),
                row.GetInt32(5),
                new Squares(row.GetInt32(6), row.GetInt32(7), row.GetInt32(8), row.GetInt32(9))
            )
        );
        _results = call.Data.All(
            $"""
            select opponent, game, time, score, other_score, outcome, is_whole from results
            where player = {player.Value} and ({opponent.Value} = 0 or opponent = {opponent.Value}) order by time, game
            """,
            row => new Result(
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

    public IReadOnlyList<Play> Plays => _plays;

    public IReadOnlyList<Result> Results => _results;

    public int TotalScore => _results.Sum(result => result.Score);

    public float AverageScore => AverageOf(_results);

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
        plays.Count == 0
            ? []
            : Enumerable
                .Range(1, GraphPoints)
                .ToDictionary(
                    point => $"{point}",
                    point => plays.Take(Math.Max(point * plays.Count / GraphPoints, 1)).Average(play => play.Points)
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
