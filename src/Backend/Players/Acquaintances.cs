namespace Lexaloo.Backend;

/// <summary>What players hear of each other: who is back after a long time, and whom both have played.</summary>
internal sealed class Acquaintances : IBackendFeature
{
    private static readonly TimeSpan LongTime = TimeSpan.FromDays(14);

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

    private static void Describe(Call call, PlayerShown news)
    {
        var user = news.User;
        if (user.Id == call.Player || Partners.Has(user.Id))
            return;
        if (call.Data.Number($"select time from returns where player = {user.Id.Value}") is { } time)
            user.ReactivatedTimes = new() { [Players.GameType] = $"{time}" };
        user.MutualOpponents =
        [
            .. OpponentsOf(call, call.Player)
                .Intersect(OpponentsOf(call, user.Id))
                .Where(id => id != call.Player && id != user.Id && !Partners.Has(id)),
        ];
    }

    private static List<HqxId> OpponentsOf(Call call, HqxId player) =>
        call.Data.All(
            $"""
            select distinct theirs.player from seats as own join seats as theirs using (game)
                where own.player = {player.Value}
            """,
            static row => new HqxId(row.GetInt64(0))
        );
}
