using System.Globalization;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Keeps whom a player likes most to play with. Nobody else hears of it.</summary>
internal sealed class Favorites : IBackendFeature
{
    public IReadOnlyList<string> Schema =>
        [
            """
                create table favorites (
                    player integer not null references accounts on delete cascade,
                    friend integer not null references accounts on delete cascade,
                    place integer not null,
                    primary key (player, friend)
                ) without rowid
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Patch("favorite_friends", Replace, changes: HubletChangedElsewhereResponse.Player);
        routes.On<PlayerDataShown>(static (call, news) => news.Data.FavoriteFriendsIds = Of(call));
    }

    /// <summary>Whoever blocks somebody doesn't like him any more, also after the block.</summary>
    public static void End(Call call, HqxId player, HqxId friend) =>
        call.Data.Run($"delete from favorites where player = {player.Value} and friend = {friend.Value}");

    private static List<Pid> Of(Call call) =>
        call
            .Data.All(
                $"select friend from favorites where player = {call.Player.Value} order by place",
                static row => new HqxId(row.GetInt64(0))
            )
            .Where(friend => !Blocks.AreApart(call, call.Player, friend))
            .Select(Accounts.PidOf)
            .ToList();

    private static Reply Replace(Call call)
    {
        var friends = call
            .Question.Read<FavoriteFriendsModifyResponse>()
            .FavoriteFriendsIds.Select(Accounts.PlayerOf)
            .Distinct()
            .Where(friend => CanLike(call, friend))
            .Take(MostOf(call))
            .ToList();
        call.Data.Run($"delete from favorites where player = {call.Player.Value}");
        foreach (var (place, friend) in friends.Index())
            call.Data.Run($"insert into favorites values ({call.Player.Value}, {friend.Value}, {place})");
        return Reply.With(new FavoriteFriendsModifyResponse { FavoriteFriendsIds = Of(call) });
    }

    private static bool CanLike(Call call, HqxId friend) =>
        friend != call.Player
        && call.Data.Number($"select 1 from players where id = {friend.Value}") is not null
        && !Blocks.AreApart(call, call.Player, friend);

    private static int MostOf(Call call) =>
        call.Options.Content.Experiments.TryGetValue("lxo3_favoriting_friends", out var experiment)
        && experiment.Variables.TryGetValue("maximum_favorites", out var most)
            ? int.Parse(most, CultureInfo.InvariantCulture)
            : 0;
}
