using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests;

public sealed class ClubInvitationTest : IDisposable
{
    private TestGame _game = null!;

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    /// <param name="isFetched">What the back end tells of it at once is all that the game knows otherwise.</param>
    [Theory]
    [InlineData("true")]
    [InlineData("false")]
    public void An_invitation_waits_in_the_inbox_until_the_player_has_joined(string isFetched)
    {
        _game = new(TestContent.WithSetting("GuildsShouldFetchInvitesOnHublet", isFetched));
        Open();
        Invite();
        _game.Until(() => _game.Stage.HasText("Ben invites you to join Bees"));
        _game.Until(() => Root.InboxScreenUIManager.SortedMessages.Any(IsInvitation));
        _game.Until(() => !_game.Stage.HasText("Ben invites you to join Bees"));

        _game.Tap("Buttons/BarButton_01");
        _game.TapText("Have a look");
        // Nobody who is invited has to ask.
        _game.Tap("ClubPreview/Join/Join");
        _game.Until(() => Root.GuildsManager.CurrentGuild is { Name: "Bees" });
        _game.Until(() => !Root.InboxScreenUIManager.SortedMessages.Any(IsInvitation));
    }

    [Fact]
    public void An_invitation_stays_though_an_answer_from_before_it_comes_late()
    {
        _game = new();
        Open();
        SlowLine.Steady = 2;
        var older = Root.GuildsManager.FetchAllInvitesForCurrentPlayerAsync();
        _game.Stage.Run(3);
        SlowLine.Steady = 0.1;
        Invite();
        _game.Until(() => Root.InboxScreenUIManager.SortedMessages.Any(IsInvitation));
        _game.Until(() => older.IsCompleted);
        _game.Settle();
        Assert.Contains(Root.InboxScreenUIManager.SortedMessages, IsInvitation);
    }

    private void Open()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.FtueFlagManager.FlagDataReady.Value && Root.GuildsManager.IsMembershipKnown.Value);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        _game.Until(() => Root.GuildsManager.IsFeatureUnlocked());
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.Clubs]));
        _game.Until(() => Root.GuildsManager.HasFetchedInvitations && Root.InboxManager.MessagesUpdated.Value);
        _game.Until(() => _game.Backend.Switchboard.IsOnline(Root.LoginManager.HqxId));
    }

    private static bool IsInvitation(InboxMessageModel message) => message.Id.StartsWith("guildInvite_");

    private void Invite()
    {
        var self = Root.LoginManager.HqxId;
        _game
            .Backend.Do(call =>
            {
                var looks = new GuildAttributesData { InviteStatus = new(GuildInviteStatus.Closed) };
                var club = BackendClubs.Found(call, "Bees", looks, "bee", "ZZ").Id;
                var founder = call.Feature<Accounts>().Create(call);
                call.Feature<Players>().Add(call, founder, "Ben", new(), new());
                BackendClubs.Join(call, BackendClubs.Find(call, club)!, founder, isFounder: true);
                ClubWaiting.Invite(call, club, founder, self);
            })
            .Finish();
    }
}
