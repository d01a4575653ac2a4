using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Links that others can open.</summary>
public sealed class LinksDoorTest : IDisposable
{
    private const string Invitation = "?lx_action=navigate&lx_screen=invite_friend";

    private readonly TestGame _game = new(new Outside(Door.Links));

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_invitation_made_on_one_device_begins_a_game_on_another()
    {
        _game.Open(link: Invitation);
        _game.Tap("Guest");
        _game.TapText("Copy the link");
        _game.Until(() => _game.Stage.HasText("Copied"));
        var link = Clipboard.Text.Split(' ')[^1];
        Assert.StartsWith($"https://{SampleLinks.Domain}/", link);
        _game.TapText("Send by e-mail");
        Assert.StartsWith("mailto:?subject=", Assert.Single(_game.Stage.TakePages()));
        var inviter = Root.UserManager.CurrentUserId;

        _game.ChangeDevice();
        _game.Open(link: link);
        _game.Tap("Guest");
        _game.Until(() => Root.GameboardManager.GameSimulation is not null);
        Assert.Equal(inviter, ((GameModel)Root.GameboardManager.GameSimulation!.Game).Opponent!.HqxId);
        Assert.NotEqual(inviter, Root.UserManager.CurrentUserId);
    }

    [Theory]
    [InlineData("https://links.lexaloo.test.evil.test/1")]
    [InlineData("https://evil.test/?a=x&lx_action=game&lx_opponent_id=1001")]
    public void A_link_with_another_host_leads_nowhere(string link)
    {
        using var expected = new RecordedLog();
        _game.Open(link: link);
        _game.Tap("Guest");
        _game.Until(() =>
            Root.UserManager.CurrentUser is not null && Root.DeepLinkManager.WhenLaunchDeeplinkHandled.IsCompleted
        );
        _game.Settle();
        Assert.Null(Root.GameboardManager.GameSimulation);
        Assert.Empty(_game.Stage.TakePages());
    }

    [Fact]
    public void Links_to_oneself_to_nobody_and_of_any_length_begin_no_game()
    {
        using var expected = new RecordedLog();
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var player = Root.UserManager.CurrentUserId;
        string[] opponents = [$"{player}", "77777777", "-1", "x", "", new('9', 100_000)];
        foreach (var opponent in opponents)
        {
            _ = Root.DeepLinkManager.HandleLink($"?lx_action=game&lx_opponent_id={opponent}");
            _ = Root.DeepLinkManager.HandleLink($"https://{SampleLinks.Domain}/{opponent}");
            _game.Settle();
            Assert.Null(Root.GameboardManager.GameSimulation);
        }
        Assert.DoesNotContain(Root.GamesManager.ActiveGames, static game => !game.IsSoloSeries);
    }

    [Fact]
    public void Without_them_nothing_offers_one()
    {
        using var game = new TestGame();
        game.Open(link: Invitation);
        game.Tap("Guest");
        game.TapText("OK");
        game.Until(() => !game.Stage.HasText("No invitations today"));
        Assert.False(Root.InviteFriendsUIManager.IsInviteFriendDialogEnabled);
        Assert.DoesNotContain(DiscoverCandidate.Invite, Root.DiscoverManager.DiscoverCandidates);
        Root.DialogManager.SpawnDialogWithData<MyProfileViewModel>();
        game.Until(() => game.Stage.HasText("Edit"));
        Assert.False(game.Stage.Has("Info/Share"));
        Assert.Empty(game.Backend.UnknownRequests);
    }
}
