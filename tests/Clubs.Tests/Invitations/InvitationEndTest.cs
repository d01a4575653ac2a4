/*
 * Checks that an invitation that runs out while the game is open leaves the inbox, and that the
 * client doesn't flood the backend with requests over it.
 */
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Clubs;

public sealed class InvitationEndTest()
    : ClubsTest(
        static table => table.AddFeaturesBeside<UserViewModel>().AddStore(),
        static app => app.Get<GuildsInboxUIManager>()
    )
{
    private bool IsInInbox =>
        App.Get<InboxManager>().Messages.Any(static message => message.Id.StartsWith("guildInvite_"));

    [Fact]
    public void An_invitation_that_ends_while_the_game_is_open_leaves_the_inbox_for_good()
    {
        // A login doesn't last for so many days, and what fails then is asked again.
        using var log = new RecordedLog();
        var club = FoundElsewhere(GuildInviteStatus.Closed);
        var ben = NewPlayer("Ben");
        App.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        App.Backend.Do(call => ClubWaiting.Invite(call, club, ben, Self));
        Wait(Guilds.FetchAllInvitesForCurrentPlayerAsync());
        App.Until(() => IsInInbox);

        // Longer than an invitation lasts, and skipped without a restart.
        App.Skip(TimeSpan.FromDays(8));
        var requests = 0;
        // The returned task is already complete, so no answer is held back and the hook only
        // counts.
        App.Answers.Held = _ =>
        {
            requests++;
            return Task.CompletedTask;
        };
        GameEventBus.Instance.Dispatch(new InboxChangedHubletEvent());
        App.Run(10);
        Assert.False(IsInInbox);
        // At least one request shows that the event made the client ask, and the upper bound rules
        // out asking in a loop during the ten seconds.
        Assert.InRange(requests, 1, 20);
    }
}
