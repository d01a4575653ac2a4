using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// A player's words, added up by the game's days: after years there are too many to read them one by one.
/// </summary>
internal sealed class PlayDays
{
    private const string Facts = """
        (time - 25200) / 86400 * 86400 + 25200 as day, 1 as moves, points, points as best,
            (select max(length(value)) from json_each('["' || replace(words, ',', '","') || '"]')) * 10000 + points as longest,
            tiles, tiles = 7 as all_tiles, points >= 30 as thirty, points >= 50 as fifty, points >= 100 as hundred,
            dl, tl, dw, tw
            from plays
        """;

    /// <summary>
    /// The database adds up by itself whatever is written into its plays. Those against a player have rows of their own, for
    /// the squares that they took from him.
    /// </summary>
    public const string Schema = $"""
        create table play_days (
            player integer not null,
            is_against integer not null,
            day integer not null,
            moves integer not null,
            points integer not null,
            best integer not null,
            longest integer not null,
            tiles integer not null,
            all_tiles integer not null,
            thirty integer not null,
            fifty integer not null,
            hundred integer not null,
            dl integer not null,
            tl integer not null,
            dw integer not null,
            tw integer not null,
            primary key (player, is_against, day)
        ) without rowid;
        create view play_facts as
            select rowid as play, player as whose, 0 as is_against, {Facts}
            union all select rowid, opponent, 1, {Facts};
        insert into play_days
            select whose, is_against, day, sum(moves), sum(points), max(best), max(longest), sum(tiles), sum(all_tiles),
                sum(thirty), sum(fifty), sum(hundred), sum(dl), sum(tl), sum(dw), sum(tw)
            from play_facts where whose <> 0 group by whose, is_against, day;
        create trigger add_play after insert on plays begin
            insert into play_days
                select whose, is_against, day, moves, points, best, longest, tiles, all_tiles, thirty, fifty, hundred,
                    dl, tl, dw, tw
                from play_facts where play = new.rowid
            on conflict do update set
                moves = moves + 1, points = points + excluded.points, best = max(best, excluded.best),
                longest = max(longest, excluded.longest), tiles = tiles + excluded.tiles,
                all_tiles = all_tiles + excluded.all_tiles, thirty = thirty + excluded.thirty,
                fifty = fifty + excluded.fifty, hundred = hundred + excluded.hundred,
                dl = dl + excluded.dl, tl = tl + excluded.tl, dw = dw + excluded.dw, tw = tw + excluded.tw;
        end;
        """;

    private readonly Call _call;
    private readonly HqxId _player;
    private readonly List<Day> _days;
    private readonly List<Day> _against;

    /// <param name="since">In seconds of Unix time, when one of the game's days began.</param>
    public PlayDays(Call call, HqxId player, long since = 0)
    {
        (_call, _player) = (call, player);
        (_days, _against) = (Read(isAgainst: false), Read(isAgainst: true));

        List<Day> Read(bool isAgainst) =>
            call.Data.All(
                $"""
                select day, moves, points, best, longest, tiles, all_tiles, thirty, fifty, hundred, dl, tl, dw, tw
                from play_days where player = {player.Value} and is_against = {isAgainst} and day >= {since} order by day
                """,
                static row => new Day(
                    row.GetInt64(0),
                    row.GetInt32(1),
                    row.GetInt32(2),
                    row.GetInt32(3),
                    row.GetInt32(4),
                    row.GetInt32(5),
                    row.GetInt32(6),
                    row.GetInt32(7),
                    row.GetInt32(8),
                    row.GetInt32(9),
                    new Squares(row.GetInt32(10), row.GetInt32(11), row.GetInt32(12), row.GetInt32(13))
                )
            );
    }

    public int Moves => Sum(static day => day.Moves);

    public float AveragePoints => _days.Count == 0 ? 0 : (float)((double)Sum(static day => day.Points) / Moves);

    /// <summary>The average points of a move after each fifth of the moves; the last is that of today.</summary>
    public Dictionary<string, double> Graph => PlayerRecord.GraphOf(Moves, AverageOfFirst);

    public LongestWordResponse? LongestWord =>
        PlayerRecord.LongestWordOf(PlaysOf(_days.MaxBy(static day => day.Longest)));

    public TopMoveResponse? TopMove => PlayerRecord.TopMoveOf(PlaysOf(_days.MaxBy(static day => day.Best)));

    public BonusTilesResponse Shares =>
        Squares
            .Sum(_days.Select(static day => day.Squares))
            .ShareAgainst(Squares.Sum(_against.Select(static day => day.Squares)));

    public static void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from play_days where player = {player.Value}");

    public int Sum(Func<Day, int> count) => _days.Sum(count);

    private double AverageOfFirst(int count)
    {
        var (moves, points) = (0, 0);
        foreach (var day in _days)
        {
            if (moves + day.Moves >= count)
                return (double)(points + PlaysOf(day).Take(count - moves).Sum(static play => play.Points)) / count;
            (moves, points) = (moves + day.Moves, points + day.Points);
        }
        throw new ArgumentOutOfRangeException(nameof(count));
    }

    private List<PlayerRecord.Play> PlaysOf(Day? day) =>
        day is null ? [] : PlayFacts.PlaysOf(_call, _player, day.Start, day.Start + TimeUtils.DayInSeconds);

    /// <param name="Longest">The letters of the longest word, and behind them four digits for its points.</param>
    internal sealed record Day(
        long Start,
        int Moves,
        int Points,
        int Best,
        int Longest,
        int Tiles,
        int AllTiles,
        int Thirty,
        int Fifty,
        int Hundred,
        Squares Squares
    );
}
