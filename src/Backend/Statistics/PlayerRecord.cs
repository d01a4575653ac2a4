using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// A player's games, against everybody or one opponent. They are added up as they end: after years there are too many to
/// read them one by one.
/// </summary>
internal sealed class PlayerRecord
{
    /// <summary>
    /// The database adds up by itself whatever is written into its results, for each pair and, as opponent 0, for all
    /// together. Games of few moves, and those that were given up, say nothing of what a player makes in one: they aren't
    /// whole.
    /// </summary>
    public const string Schema = """
        create table records (
            player integer not null,
            opponent integer not null,
            won integer not null,
            lost integer not null,
            tied integer not null,
            points integer not null,
            whole integer not null,
            whole_points integer not null,
            whole_other_points integer not null,
            streak integer not null,
            best_streak integer not null,
            best integer not null,
            best_game integer not null,
            primary key (player, opponent)
        ) without rowid;
        create trigger add_result after insert on results begin
            insert into records
                select new.player, whose, new.outcome > 0, new.outcome < 0, new.outcome = 0, new.score, new.is_whole,
                    new.is_whole * new.score, new.is_whole * new.other_score, new.outcome > 0, new.outcome > 0,
                    new.score, new.game
                from (select new.opponent as whose union select 0) where true
            on conflict do update set
                won = won + excluded.won, lost = lost + excluded.lost, tied = tied + excluded.tied,
                points = points + excluded.points, whole = whole + excluded.whole,
                whole_points = whole_points + excluded.whole_points,
                whole_other_points = whole_other_points + excluded.whole_other_points,
                streak = iif(excluded.won, streak + 1, 0),
                best_streak = max(best_streak, iif(excluded.won, streak + 1, 0)),
                best = max(best, excluded.best), best_game = iif(excluded.best > best, excluded.best_game, best_game);
        end;
        create table past_results as select * from results order by time, game;
        delete from results;
        insert into results select * from past_results order by rowid;
        drop table past_results;
        """;

    private const int GraphPoints = 5;

    private readonly Call _call;
    private readonly HqxId _player;
    private readonly HqxId _opponent;
    private readonly Sums _sums;

    /// <param name="opponent">Empty for all.</param>
    public PlayerRecord(Call call, HqxId player, HqxId opponent = default)
    {
        (_call, _player, _opponent) = (call, player, opponent);
        _sums = call.Data.All(
                $"""
                select won, lost, tied, points, whole, whole_points, whole_other_points, streak, best_streak, best_game
                from records where player = {player.Value} and opponent = {opponent.Value}
                """,
                static row => new Sums(
                    row.GetInt32(0),
                    row.GetInt32(1),
                    row.GetInt32(2),
                    row.GetInt32(3),
                    row.GetInt32(4),
                    row.GetInt32(5),
                    row.GetInt32(6),
                    row.GetInt32(7),
                    row.GetInt32(8),
                    row.GetInt64(9)
                )
            )
            .SingleOrDefault()
            ?? new(0, 0, 0, 0, 0, 0, 0, 0, 0, 0);
    }

    public int Games => _sums.Won + _sums.Lost + _sums.Tied;

    public int TotalScore => _sums.Points;

    public float AverageScore => AverageOf(_sums.WholePoints);

    /// <summary>That of the opponents in the same games.</summary>
    public float AverageOtherScore => AverageOf(_sums.WholeOtherPoints);

    public WinLossCountResponse Counts =>
        new()
        {
            WinCount = _sums.Won,
            LossCount = _sums.Lost,
            TieCount = _sums.Tied,
        };

    /// <summary>The games won in a row, up to the last one.</summary>
    public int CurrentStreak => _sums.Streak;

    public int BestStreak => _sums.BestStreak;

    public HighestGameScoreResponse? HighestGame =>
        _call
            .Data.All(
                $"""
                select score, game, opponent, time from results
                where player = {_player.Value} and game = {_sums.BestGame}
                """,
                static row => new HighestGameScoreResponse
                {
                    Score = row.GetInt32(0),
                    GameId = row.GetInt64(1),
                    Opponent = new HqxId(row.GetInt64(2)),
                    Timestamp = row.GetInt64(3),
                }
            )
            .SingleOrDefault();

    /// <summary>The last one against the opponent.</summary>
    public Result? LastGame =>
        _call
            .Data.All(
                $"""
                select game, time, score, other_score from results
                where player = {_player.Value} and opponent = {_opponent.Value} order by time desc, game desc limit 1
                """,
                static row => new Result(row.GetInt64(0), row.GetInt64(1), row.GetInt32(2), row.GetInt32(3))
            )
            .SingleOrDefault();

    /// <summary>Who has won the last two games against the opponent that somebody has won, the last one first.</summary>
    public List<HqxId> LastWinners =>
        _call.Data.All(
            $"""
            select outcome from results where player = {_player.Value} and opponent = {_opponent.Value} and outcome <> 0
            order by time desc, game desc limit 2
            """,
            row => row.GetInt32(0) > 0 ? _player : _opponent
        );

    /// <summary>What he has made on average in the games of some time, in seconds of Unix time.</summary>
    public static float AverageScoreIn(Call call, HqxId player, long since, long until) =>
        call.Data.All(
            $"""
            select ifnull(avg(score), 0.0) from results
            where player = {player.Value} and is_whole and time >= {since} and time < {until}
            """,
            static row => (float)row.GetDouble(0)
        )[0];

    /// <summary>The average points of a move after each fifth of the moves; the last is that of today.</summary>
    /// <param name="pointsOfFirst">Those of his first moves on a day, by its beginning and their number.</param>
    public static Dictionary<string, double> GraphOf(IReadOnlyList<Day> days, Func<long, int, long> pointsOfFirst)
    {
        var all = days.Sum(static day => day.Moves);
        return all == 0
            ? []
            : Enumerable
                .Range(1, GraphPoints)
                .ToDictionary(
                    static point => $"{point}",
                    point => AverageOfFirst(Math.Max((int)((long)point * all / GraphPoints), 1))
                );

        double AverageOfFirst(int count)
        {
            var (moves, points) = (0, 0L);
            foreach (var day in days)
            {
                if (moves + day.Moves >= count)
                    return (double)(points + pointsOfFirst(day.Start, count - moves)) / count;
                (moves, points) = (moves + day.Moves, points + day.Points);
            }
            throw new ArgumentOutOfRangeException(nameof(count));
        }
    }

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

    /// <param name="Start">In seconds of Unix time.</param>
    internal sealed record Day(long Start, int Moves, long Points);

    internal sealed record Result(long Game, long Time, int Score, int OtherScore);

    private float AverageOf(int points) => _sums.Whole == 0 ? 0 : (float)((double)points / _sums.Whole);

    private sealed record Sums(
        int Won,
        int Lost,
        int Tied,
        int Points,
        int Whole,
        int WholePoints,
        int WholeOtherPoints,
        int Streak,
        int BestStreak,
        long BestGame
    );
}
