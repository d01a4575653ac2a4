namespace Lexaloo.Backend;

/// <summary>
/// Players who may play no more, or not write. Nothing here restricts anybody by itself: the rows are written by whoever
/// looks into reports.
/// </summary>
internal sealed class Restrictions : IBackendFeature
{
    public const int Banned = 403;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table restrictions (
                    player integer primary key references accounts on delete cascade,
                    status integer,
                    silent_since integer
                )
                """,
            // Whoever lifts a restriction only takes its row away.
            """
                create table unlocked (player integer primary key references accounts on delete cascade);
                create trigger end_of_lock after delete on restrictions when old.status is not null begin
                    insert or ignore into unlocked select id from accounts where id = old.player;
                end;
                create trigger end_of_status after update of status on restrictions
                when old.status is not null and new.status is null begin
                    insert or ignore into unlocked values (old.player);
                end;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.On<PlayerDataShown>((call, news) => news.Data.Suspicious = SilentSince(call, call.Player));
        // He needn't wonder until his next start.
        routes.On<GamesPolled>(
            (call, news) =>
            {
                news.User.Suspicious = SilentSince(call, call.Player);
                EndLocks(call);
            }
        );
        routes.On<MessageWritten>((call, _) => SilentSince(call, call.Player) > 0 ? Reply.Refuse(403) : null);
    }

    /// <returns>Null for who may play. Clients tell the others apart by status and words.</returns>
    public static Reply? RefuseLocked(Call call) =>
        call.Data.Number($"select status from restrictions where player = {call.Player.Value}") switch
        {
            423 => Reply.Refuse(423, new { message = "Your account has been disabled." }),
            { } status => Reply.Refuse((int)status, new { message = "Not Authorized" }),
            null => null,
        };

    /// <summary>Of those with whom the asking player has a game that still runs: it is gone from his list.</summary>
    public static List<long> BannedOpponents(Call call) =>
        call.Data.All(
            $"""
            select player from restrictions as banned
            where status = {Banned} and player != {call.Player.Value} and exists (
                select 1 from seats as theirs join seats as own using (game)
                where theirs.player = banned.player and own.player = {call.Player.Value} and own.ended = {GameStore.Never}
            )
            """,
            row => row.GetInt64(0)
        );

    public static bool IsBanned(Call call, HqxId player) =>
        call.Data.Number($"select 1 from restrictions where player = {player.Value} and status = {Banned}") is not null;

    /// <summary>For a time or for good: whatever others ask of him, he can't answer.</summary>
    public static bool IsLocked(Call call, HqxId player) =>
        call.Data.Number($"select 1 from restrictions where player = {player.Value} and status is not null")
            is not null;

    /// <summary>While somebody may not play, no time runs in his games. All of it is left once he is back.</summary>
    public static void EndLocks(Call call)
    {
        foreach (var player in call.Data.All($"select player from unlocked", static row => new HqxId(row.GetInt64(0))))
        {
            call.Data.Run($"delete from unlocked where player = {player.Value}");
            GameStore.EndRest(call, player);
        }
    }

    private static long SilentSince(Call call, HqxId player) =>
        call.Data.Number($"select silent_since from restrictions where player = {player.Value}") ?? 0;
}
