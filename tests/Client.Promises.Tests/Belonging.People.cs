using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    public static readonly Belonging Messages = new(
        "messages",
        static root =>
            root.GamesManager.GetOpponents()
                .Sum(user =>
                    root.ConversationManager.GetConversationForPartner(user.BriskoAccountId)
                        ?.GetConversationMessages()
                        .Count(message => message.Pid == root.UserManager.CurrentUser?.BriskoAccountId)
                    ?? 0
                ),
        static (call, player) =>
            call.Data.Number($"select count(*) from talk_messages where sender = {player.Value}") ?? 0
    );

    public static readonly Belonging Favorites = new(
        "favourites",
        static root => root.FavoriteFriendsManager.FavoriteFriendsVrids.Count,
        static (call, player) => call.Data.Number($"select count(*) from favorites where player = {player.Value}") ?? 0
    );

    public static readonly Belonging Blocks = new(
        "blocked players",
        static root =>
            Enumerable
                .Range(1000, 1000)
                .Count(id => root.UserManager.GetUser(new HqxId(id))?.IsInGroup(UserGroup.BlockedUser) == true),
        static (call, player) => call.Data.Number($"select count(*) from blocks where player = {player.Value}") ?? 0
    );

    public static readonly Belonging Mutes = new(
        "muted players",
        static root =>
            root.GamesManager.GetOpponents()
                .Count(user =>
                    root.ConversationManager.GetConversationForPartner(user.BriskoAccountId) is { IsMuted: true }
                ),
        static (call, player) => call.Data.Number($"select count(*) from ignored where player = {player.Value}") ?? 0
    );

    public static readonly Belonging Reports = new("reports", Shown: null, static (call, player) =>
        call.Data.Number($"select count(*) from reports where reporter = {player.Value}") ?? 0
    );
}
