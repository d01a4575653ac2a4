using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// Who wants nothing more to do with whom. It counts both ways: neither finds or reaches the other, and their games rest
/// until the block ends.
/// </summary>
internal sealed class Blocks : IBackendFeature
{
    public IReadOnlyList<string> Schema =>
        [
            """
                create table blocks (
                    player integer not null references accounts on delete cascade,
                    other integer not null references accounts on delete cascade,
                    since integer not null,
                    primary key (player, other)
                ) without rowid;
                create index blocks_of_other on blocks (other);
                """,
            // By which the player has met him.
            "alter table blocks add name text",
        ];

    public void Map(Routes routes)
    {
        routes.Plain.Get("networkaccount/blocked_list", ShowList);
        routes.Plain.Post("networkaccount/block", Block, changes: HubletChangedElsewhereResponse.Player);
        // For each other they don't exist. A client would ask again after a 403, which may be about the session.
        routes.On<GameCreated>((call, news) => AreApart(call, news.Game) ? Reply.Refuse(404) : null);
        // Who still sits at its board keeps his helpers.
        routes.On<ItemUsed>(
            static (call, news) =>
                call.Feature<GameStore>().Find(call, news.Use.GameId) is { } game && AreApart(call, game)
                    ? Reply.Refuse(404)
                    : null
        );
        routes.On<LinePassed>((call, news) => RefuseIf(AreApart(call, news.From, news.To)));
        // In a larger round the others still read it, and who is alone in his club may write too.
        routes.On<MessageWritten>(
            (call, news) =>
                RefuseIf(
                    news.Members.Count > 1
                        && news.Members.All(member => member == call.Player || AreApart(call, call.Player, member))
                )
        );
        routes.On<PlayerDataShown>(static (call, news) => news.Data.BlockedByUsers = BlockersOf(call));
        // A push at the block itself would tell him what she has just done.
        routes.On<GamesPolled>(static (call, news) => news.User.BlockedByUsers = BlockersOf(call));
    }

    /// <summary>Whether one of them has blocked the other.</summary>
    public static bool AreApart(Call call, HqxId one, HqxId other) =>
        call.Data.Number(
            $"""
            select 1 from blocks
            where player = {one.Value} and other = {other.Value} or player = {other.Value} and other = {one.Value}
            """
        )
            is not null;

    /// <summary>Whom a player has blocked, and who has blocked that player.</summary>
    public static HashSet<HqxId> ApartFrom(Call call, HqxId player) =>
        [
            .. call.Data.All(
                $"""
                select other from blocks where player = {player.Value}
                union select player from blocks where other = {player.Value}
                """,
                static row => new HqxId(row.GetInt64(0))
            ),
        ];

    /// <summary>Whether the game rests.</summary>
    public static bool AreApart(Call call, StoredGame game) =>
        AreApart(call, game.Players[0], game.Players[^1])
        || game.Players.Any(player => Restrictions.IsBanned(call, player));

    /// <summary>Those of the asking player that rest.</summary>
    public static HashSet<long> RestingGames(Call call) =>
        [
            .. call.Data.All(
                $"""
                select game from seats where player = {call.Player.Value} and game in (
                    select game from seats where player in (
                        select other from blocks where player = {call.Player.Value}
                        union select player from blocks where other = {call.Player.Value}
                        union select player from restrictions where status = {Restrictions.Banned}
                    )
                )
                """,
                row => row.GetInt64(0)
            ),
        ];

    /// <summary>Whom the asking player has blocked, the first one first.</summary>
    public static List<HqxId> BlockedBy(Call call) =>
        call.Data.All(
            $"select other from blocks where player = {call.Player.Value} order by since, other",
            row => new HqxId(row.GetInt64(0))
        );

    /// <returns>None for who was blocked before names were kept.</returns>
    public static string? NameAtBlock(Call call, HqxId other) =>
        call.Data.Text($"select name from blocks where player = {call.Player.Value} and other = {other.Value}");

    /// <summary>Who has blocked the asking player.</summary>
    public static List<HqxId> BlockersOf(Call call) =>
        call.Data.All($"select player from blocks where other = {call.Player.Value}", static row => new HqxId(
            row.GetInt64(0)
        ));

    /// <summary>The asking player wants nothing more to do with somebody.</summary>
    public static void Begin(Call call, HqxId other)
    {
        call.Data.Run(
            $"""
            insert or ignore into blocks (player, other, since, name)
            values ({call.Player.Value}, {other.Value}, {call.Unix}, {call.Feature<Players>().ShownNameOf(call, other)})
            """
        );
        Favorites.End(call, call.Player, other);
        ClubWaiting.DeleteInvitations(call, call.Player, other);
        call.Part(call.Player, other);
    }

    /// <summary>Ends what the asking player has begun.</summary>
    public static void End(Call call, HqxId other)
    {
        call.Data.Run($"delete from blocks where player = {call.Player.Value} and other = {other.Value}");
        if (AreApart(call, call.Player, other))
            return;
        GameStore.EndRest(call, call.Player, other);
        // With their games he learns that he finds her again.
        GameBook.PushElsewhere(call, [other], GameBook.NewsOfGames);
    }

    private static Reply ShowList(Call call) =>
        Reply.With(new NetworkAccountBlockedUsersFetchResponse { BlockedUsers = BlockedBy(call) });

    private static Reply Block(Call call)
    {
        foreach (var user in call.Question.ReadObject()["hqx_users"] as JArray ?? [])
        {
            var other = new HqxId($"{(user as JObject)?["hqx_id"]}");
            if (other == call.Player || call.Feature<Players>().Find(call, other) is null)
                return Reply.Refuse(422);
            Begin(call, other);
        }
        return ShowList(call);
    }

    private static Reply? RefuseIf(bool areApart) => areApart ? Reply.Refuse(403) : null;
}
