using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// The games with their moves. Moves and changed games share one rising number, by which clients ask for what is new.
/// </summary>
internal sealed class GameStore : IBackendFeature
{
    /// <summary>When the games that still run have ended: later than all others.</summary>
    public const long Never = long.MaxValue;

    private static readonly GameKind Classic = new ClassicGame();

    // Features that come later add to them.
    private IReadOnlyList<GameKind> _kinds = [];

    public IReadOnlyList<string> Schema =>
        [
            """
                create table games (
                    id integer primary key autoincrement,
                    create_type text not null,
                    seed integer not null,
                    data blob not null,
                    created integer not null,
                    last_action integer not null,
                    moves integer not null default 0,
                    is_over integer not null default 0,
                    changed integer not null
                );
                insert into sqlite_sequence values ('games', 99999);
                create table seats (
                    player integer not null,
                    game integer not null references games on delete cascade,
                    seat integer not null,
                    primary key (player, game)
                ) without rowid;
                create index seats_of_game on seats (game, seat);
                create table moves (
                    id integer primary key,
                    game integer not null references games on delete cascade,
                    move_index integer not null,
                    record blob not null,
                    unique (game, move_index)
                );
                create table numbers (last integer not null);
                insert into numbers values (0);
                """,
            "alter table games add rested_until integer not null default 0",
            "alter table games add rematch_of integer",
                // After years almost all games are over, and nobody wants to look through them for those that run.
                $"""
                alter table seats add ended integer not null default {Never};
                update seats set ended = last_action from games where id = game and is_over;
                create index seats_by_end on seats (player, ended);
                create index games_by_rematch on games (rematch_of) where rematch_of is not null;
                create trigger end_of_game after update of is_over on games when new.is_over begin
                    update seats set ended = new.last_action where game = new.id;
                end;
                """,
        ];

    public void Map(Routes routes)
    {
        _kinds = routes.GameKinds;
        routes.Status("Games", call =>
            call.Data.All(
                $"select iif(is_over, 'over', 'running'), count(*) from games group by is_over",
                row => new StatusRow(row.GetString(0), row.GetInt64(1))
            )
        );
    }

    public GameKind KindOf(string createType, GameDataModel data) =>
        _kinds.FirstOrDefault(kind => kind.Is(createType, data)) ?? Classic;

    /// <returns>Null when there is no such game.</returns>
    public StoredGame? Find(Call call, long id)
    {
        var players = PlayersOf(call, id);
        if (players.Count == 0)
            return null;
        var moves = call.Data.All($"select record from moves where game = {id} order by move_index", row =>
            BackendJson.Read<MoveData>((byte[])row[0])!
        );
        return call.Data.All(
            $"select create_type, seed, data, created, last_action, is_over, rested_until from games where id = {id}",
            row =>
                NewGame(
                    id,
                    row.GetString(0),
                    players,
                    row.GetInt64(1),
                    BackendJson.Read<GameDataModel>((byte[])row[2])!
                ) with
                {
                    Created = row.GetInt64(3),
                    LastAction = row.GetInt64(4),
                    IsOver = row.GetBoolean(5),
                    RestedUntil = row.GetInt64(6),
                    Moves = moves,
                }
        )[0];
    }

    /// <returns>The first begins. Nobody where there is no such game.</returns>
    public static List<HqxId> PlayersOf(Call call, long id) =>
        call.Data.All($"select player from seats where game = {id} order by seat", row => new HqxId(row.GetInt64(0)));

    public static bool HasRunning(Call call, HqxId one, HqxId other) =>
        call.Data.Number(
            $"""
            select 1 from seats as ones join seats as others using (game)
            where ones.player = {one.Value} and ones.ended = {Never} and others.player = {other.Value}
            """
        ) != null;

    /// <summary>The running game in which two go on after their last one, whoever of them has asked for it.</summary>
    /// <returns>Null when neither has.</returns>
    public StoredGame? FindRematch(Call call, long previous, HqxId one, HqxId other) =>
        call.Data.Number(
            $"""
            select id from games join seats as ones on ones.game = id join seats as others on others.game = id
            where rematch_of = {previous} and not is_over
                and ones.player = {one.Value} and others.player = {other.Value}
            """
        )
            is { } id
            ? Find(call, id)
            : null;

    /// <summary>The last running game into which somebody has invited another, who hasn't moved in it yet.</summary>
    public StoredGame? FindInvitation(Call call, HqxId by, HqxId to, Predicate<StoredGame> isMeant) =>
        call
            .Data.All(
                $"""
                select id from games join seats as ones on ones.game = id join seats as others on others.game = id
                where ones.player = {by.Value} and ones.seat = 0 and ones.ended = {Never}
                    and others.player = {to.Value} and moves < 2
                order by id desc
                """,
                static row => row.GetInt64(0)
            )
            .Select(id => Find(call, id)!)
            .FirstOrDefault(game => isMeant(game));

    /// <summary>
    /// The running games that a player has begun or taken up. Those into which other people have invited him aren't among
    /// them, or anybody could keep him from playing. Nor are solo games: those of past events run on where nobody sees them.
    /// </summary>
    public static List<long> ChosenBy(Call call, HqxId player) =>
        [
            .. call
                .Data.All(
                    $"""
                    select own.game, others.player, own.seat = 1 and moves < 2
                    from seats as own join games on id = own.game join seats as others using (game)
                    where own.player = {player.Value} and own.ended = {Never} and others.player <> own.player
                    """,
                    static row =>
                        (Id: row.GetInt64(0), Other: new HqxId(row.GetInt64(1)), IsInvitation: row.GetBoolean(2))
                )
                .Where(game => !IsSoloOpponent(call, game.Other) && (!game.IsInvitation || Partners.Has(game.Other)))
                .Select(static game => game.Id),
        ];

    public static bool IsSoloOpponent(Call call, HqxId player) =>
        player == SoloChallenges.OpponentOf(call) || player == LadderShown.OpponentOf(call);

    /// <summary>Keeps a new game.</summary>
    /// <param name="previous">The one after which the players go on with it.</param>
    public StoredGame Add(
        Call call,
        string createType,
        IReadOnlyList<HqxId> players,
        long seed,
        GameDataModel data,
        long? previous = null
    )
    {
        var (now, number) = (call.Unix, NextNumber(call));
        var id = call.Data.Insert(
            $"""
            insert into games (create_type, seed, data, created, last_action, changed, rematch_of)
            values ({createType}, {seed}, {BackendJson.Write(data)}, {now}, {now}, {number}, {previous})
            """
        );
        for (var seat = 0; seat < players.Count; seat++)
            call.Data.Run($"insert into seats (player, game, seat) values ({players[seat].Value}, {id}, {seat})");
        return NewGame(id, createType, players, seed, data) with { Created = now, LastAction = now };
    }

    /// <summary>Keeps a new move of the game, and gives it its number.</summary>
    public void Add(Call call, StoredGame game, MoveData move)
    {
        move.Id = NextNumber(call);
        move.GameId = game.Id;
        move.CreatedAt = call.Now.ToString("yyyy-MM-ddTHH:mm:ssZ", null);
        call.Data.Run($"insert into moves values ({move.Id}, {game.Id}, {move.MoveIndex}, {BackendJson.Write(move)})");
        game.Moves.Add(move);
        game.LastAction = call.Unix;
        Save(call, game, move.Id);
    }

    /// <summary>Keeps what has changed of a game beside its moves.</summary>
    public void Save(Call call, StoredGame game) => Save(call, game, NextNumber(call));

    /// <summary>All running games of a player go out anew, since something about him has changed.</summary>
    public static void TellAnew(Call call, HqxId player) =>
        call.Data.Run(
            $"""
            update games set changed = {NextNumber(call)}
            where id in (select game from seats where player = {player.Value} and ended = {Never})
            """
        );

    /// <summary>The time for the next move begins anew in all that two players have running.</summary>
    public static void EndRest(Call call, HqxId one, HqxId other) =>
        call.Data.Run(
            $"""
            update games set rested_until = {call.Unix}
            where id in (
                select ones.game from seats as ones join seats as others using (game)
                where ones.player = {one.Value} and ones.ended = {Never} and others.player = {other.Value}
            )
            """
        );

    /// <summary>The same in all that a player has running.</summary>
    public static void EndRest(Call call, HqxId player)
    {
        call.Data.Run(
            $"""
            update games set rested_until = {call.Unix}
            where id in (select game from seats where player = {player.Value} and ended = {Never})
            """
        );
        TellAnew(call, player);
    }

    private static void Save(Call call, StoredGame game, long number) =>
        call.Data.Run(
            $"""
            update games set data = {BackendJson.Write(game.Data)}, last_action = {game.LastAction},
                moves = {game.Moves.Count}, is_over = {game.IsOver}, changed = {number}
            where id = {game.Id}
            """
        );

    private static long NextNumber(Call call)
    {
        call.Data.Run($"update numbers set last = last + 1");
        return call.Data.Number($"select last from numbers") ?? 0;
    }

    private StoredGame NewGame(
        long id,
        string createType,
        IReadOnlyList<HqxId> players,
        long seed,
        GameDataModel data
    ) => new(id, createType, players, seed, data) { Kind = KindOf(createType, data) };
}
