namespace Lexaloo.Backend;

/// <summary>What players hear of each other: who is back after a long time, and whom both have played.</summary>
internal sealed class Acquaintances : IBackendFeature
{
    private static readonly TimeSpan LongTime = TimeSpan.FromDays(14);

    /// <summary>Whom the player has met who asks for many others.</summary>
    private (Call? Call, HashSet<HqxId> Players) _own = (null, []);

    public IReadOnlyList<string> Schema =>
        [
            "create table returns (player integer primary key references players on delete cascade, time integer not null)",
        ];

    public void Map(Routes routes) => routes.On<PlayerShown>(Describe);

    /// <summary>The player is there. Comes before that is noted.</summary>
    public static void Welcome(Call call, HqxId player) =>
        call.Data.Run(
            $"""
            insert or replace into returns
                select id, {call.Unix} from players
                where id = {player.Value} and active < {call.Unix - (long)LongTime.TotalSeconds}
            """
        );

    private void Describe(Call call, PlayerShown news)
    {
        var user = news.User;
        if (user.Id == call.Player || Partners.Has(user.Id))
            return;
        if (call.Data.Number($"select time from returns where player = {user.Id.Value}") is { } time)
            user.ReactivatedTimes = new() { [Players.GameType] = $"{time}" };
        if (_own.Call != call)
            _own = (call, [.. OpponentsOf(call, call.Player)]);
        // Whoever has blocked him is no reason to meet him.
        user.MutualOpponents =
        [
            .. OpponentsOf(call, user.Id)
                .Where(id =>
                    id != call.Player
                    && !Partners.Has(id)
                    && _own.Players.Contains(id)
                    && !Blocks.AreApart(call, user.Id, id)
                ),
        ];
    }

    /// <summary>Those of ended games are added up for each pair: after years there are too many seats to read them all.</summary>
    public static List<HqxId> OpponentsOf(Call call, HqxId player) =>
        call.Data.All(
            $"""
            select opponent from records where player = {player.Value} and opponent > 0
            union
            select theirs.player from seats as own join seats as theirs using (game)
                where own.player = {player.Value} and own.ended = {GameStore.Never} and theirs.player <> own.player
            """,
            static row => new HqxId(row.GetInt64(0))
        );
}
