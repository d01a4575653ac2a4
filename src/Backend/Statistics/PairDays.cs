namespace Lexaloo.Backend;

/// <summary>What a player has laid against one opponent, added up by the game's days as all his words are.</summary>
internal sealed class PairDays
{
    private const string Sums = """
        select player, opponent, (time - 25200) / 86400 * 86400 + 25200, count(*), sum(points),
            sum(dl), sum(tl), sum(dw), sum(tw)
        """;

    /// <summary>The database adds up by itself whatever is written into its plays.</summary>
    public const string Schema = $"""
        create table pair_days (
            player integer not null,
            opponent integer not null,
            day integer not null,
            moves integer not null,
            points integer not null,
            dl integer not null,
            tl integer not null,
            dw integer not null,
            tw integer not null,
            primary key (player, opponent, day)
        ) without rowid;
        insert into pair_days {Sums} from plays where player <> 0 group by 1, 2, 3;
        create trigger add_pair_play after insert on plays begin
            insert into pair_days {Sums} from plays where rowid = new.rowid group by 1, 2, 3
            on conflict do update set
                moves = moves + 1, points = points + excluded.points,
                dl = dl + excluded.dl, tl = tl + excluded.tl, dw = dw + excluded.dw, tw = tw + excluded.tw;
        end;
        """;

    private readonly Call _call;
    private readonly HqxId _player;
    private readonly HqxId _opponent;
    private readonly List<(PlayerRecord.Day Day, Squares Squares)> _days;

    public PairDays(Call call, HqxId player, HqxId opponent)
    {
        (_call, _player, _opponent) = (call, player, opponent);
        _days = call.Data.All(
            $"""
            select day, moves, points, dl, tl, dw, tw from pair_days
            where player = {player.Value} and opponent = {opponent.Value} order by day
            """,
            static row =>
                (
                    new PlayerRecord.Day(row.GetInt64(0), row.GetInt32(1), row.GetInt64(2)),
                    new Squares(row.GetInt32(3), row.GetInt32(4), row.GetInt32(5), row.GetInt32(6))
                )
        );
    }

    public Squares Squares => Squares.Sum(_days.Select(static day => day.Squares));

    /// <inheritdoc cref="PlayerRecord.GraphOf"/>
    public Dictionary<string, double> Graph =>
        PlayerRecord.GraphOf([.. _days.Select(static day => day.Day)], (day, moves) => _call.Data.Number(
                $"""
                select sum(points) from (
                    select points from plays
                    where player = {_player.Value} and opponent = {_opponent.Value} and time >= {day}
                    order by time, rowid limit {moves}
                )
                """
            ) ?? 0);

    public static void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from pair_days where player = {player.Value}");

    /// <summary>In one of their games.</summary>
    public (int Points, Squares Squares) In(long game) =>
        _call.Data.All(
            $"""
            select ifnull(sum(points), 0), ifnull(sum(dl), 0), ifnull(sum(tl), 0), ifnull(sum(dw), 0), ifnull(sum(tw), 0)
            from plays
            where player = {_player.Value} and opponent = {_opponent.Value} and game = {game}
                and time >= ifnull((select created from games where id = {game}), 0)
            """,
            static row =>
                (row.GetInt32(0), new Squares(row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), row.GetInt32(4)))
        )[0];
}
