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
    private readonly long _since;

    /// <param name="since">In seconds of Unix time, when one of the game's days began.</param>
    public PlayDays(Call call, HqxId player, long since = 0)
    {
        (_call, _player, _since) = (call, player, since);
        Total = Add(isAgainst: false);
    }

    public Sums Total { get; }

    public float AveragePoints => Total.Moves == 0 ? 0 : (float)((double)Total.Points / Total.Moves);

    /// <inheritdoc cref="PlayerRecord.GraphOf"/>
    public Dictionary<string, double> Graph =>
        PlayerRecord.GraphOf(
            _call.Data.All(
                $"""
                select day, moves, points from play_days
                where player = {_player.Value} and is_against = 0 and day >= {_since} order by day
                """,
                static row => new PlayerRecord.Day(row.GetInt64(0), row.GetInt32(1), row.GetInt64(2))
            ),
            AddFirst
        );

    public LongestWordResponse? LongestWord => PlayerRecord.LongestWordOf(PlaysOfBestDay(isLongest: true));

    public TopMoveResponse? TopMove => PlayerRecord.TopMoveOf(PlaysOfBestDay(isLongest: false));

    public BonusTilesResponse Shares => Total.Squares.ShareAgainst(Add(isAgainst: true).Squares);

    public static void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from play_days where player = {player.Value}");

    private Sums Add(bool isAgainst) =>
        _call
            .Data.All(
                $"""
                select sum(moves), sum(points), sum(tiles), sum(all_tiles), sum(thirty), sum(fifty), sum(hundred),
                    sum(dl), sum(tl), sum(dw), sum(tw)
                from play_days where player = {_player.Value} and is_against = {isAgainst} and day >= {_since}
                group by player
                """,
                static row => new Sums(
                    row.GetInt32(0),
                    row.GetInt64(1),
                    row.GetInt32(2),
                    row.GetInt32(3),
                    row.GetInt32(4),
                    row.GetInt32(5),
                    row.GetInt32(6),
                    new Squares(row.GetInt32(7), row.GetInt32(8), row.GetInt32(9), row.GetInt32(10))
                )
            )
            .SingleOrDefault()
        ?? new(0, 0, 0, 0, 0, 0, 0, new(0, 0, 0, 0));

    /// <returns>The points of his first moves on a day.</returns>
    private long AddFirst(long day, int moves) =>
        _call.Data.Number(
            $"""
            select sum(points) from (
                select points from plays
                where player = {_player.Value} and time >= {day} and time < {day + TimeUtils.DayInSeconds}
                order by time, rowid limit {moves}
            )
            """
        ) ?? 0;

    /// <param name="isLongest">The day of the longest word, and else of the one with the most points.</param>
    private List<PlayerRecord.Play> PlaysOfBestDay(bool isLongest) =>
        _call.Data.Number(
            $"""
            select day from play_days where player = {_player.Value} and is_against = 0 and day >= {_since}
            order by iif({isLongest}, longest, best) desc, day limit 1
            """
        )
            is { } day
            ? PlayFacts.PlaysOf(_call, _player, day, day + TimeUtils.DayInSeconds)
            : [];

    internal sealed record Sums(
        int Moves,
        long Points,
        int Tiles,
        int AllTiles,
        int Thirty,
        int Fifty,
        int Hundred,
        Squares Squares
    );
}
