using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests;

/// <summary>A social network, and the friends there.</summary>
public sealed class FriendsDoorTest : IDisposable
{
    private readonly TestGame _game = new(new Outside(Door.SocialNetwork));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static IEnumerable<string> Friends =>
        Root
            .UserManager.Friends.Where(static friend => friend.IsInGroup(UserGroup.FacebookFriends))
            .Select(static friend => friend.DisplayName)
            .Order();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Friends_come_with_the_connection_and_go_with_it_and_it_brings_the_player_back()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.UserManager.CurrentUser is not null);
        var player = Root.UserManager.CurrentUserId;
        Root.IncentivizedFBConnectUIManager.ShowDialog();
        _game.TapText("Connect");
        _game.Until(() => Friends.SequenceEqual(["Brigitte", "Cem", "Dora"]));

        // A new device knows the network's account, and that knows the player.
        _game.ChangeDevice();
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root?.UserManager.CurrentUser is not null);
        Assert.Equal(player, Root.UserManager.CurrentUserId);

        _ = Root.LoginManager.DisconnectFromFacebook();
        _game.Until(() => !Friends.Any());
    }

    [Fact]
    public void A_player_comes_in_by_it_on_the_title_screen()
    {
        _game.Open();
        _game.Tap("Network");
        _game.Until(() => Root?.UserManager.CurrentUser is not null && Friends.Any());
        Assert.True(Root.LoginManager.IsLoggedInToFacebook);
    }

    [Fact]
    public void Without_one_nothing_offers_to_connect_it()
    {
        using var game = new TestGame();
        game.Open();
        game.Until(() => game.Stage.Has("Guest"));
        game.Settle();
        Assert.False(game.Stage.Has("Network"));
        game.Tap("Guest");
        game.Until(() => Root.UserManager.CurrentUser is not null && Root.FriendsScreenManager.Sections.Count > 1);
        Assert.False(Root.LoginManager.HasFacebook);
        Assert.DoesNotContain(Root.FriendsScreenManager.Sections, static section =>
            section.CellType == FriendsSections.FacebookConnect
        );
        Assert.Empty(game.Backend.UnknownRequests);
    }
}
