/*
 * Follows the count of unseen badges from a gift in the backend's wallet to the badge case and
 * back. The constructor asks for the managers and logs the player in; the test then gives badges
 * on the server, fetches them and waits until the count changes. Closing the player's own case
 * resets the count, closing another player's leaves it.
 */
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests.People;

public sealed class BadgeCaseTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddProfilesAndBelow());

    public BadgeCaseTest()
    {
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<BadgeCaseScreenUIManager>();
        _app.Play();
    }

    private BadgeCaseScreenUIManager Case => _app.Get<BadgeCaseScreenUIManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_badge_that_was_won_is_new_until_the_player_has_opened_his_case()
    {
        var self = _app.Get<UserManager>().CurrentUser!;
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, self.HqxId, "badge_2", "gift"));
        _app.Run(2);
        // The gift is known to the backend alone until this fetch; its task is dropped because the
        // next line waits for the result.
        _ = Case.FetchBadgesForUser(self);
        _app.Until(() => Case.UnSeenBadgesCount == 1);
        _app.Stage.Show("people/InventoryBadges", static row =>
            row.Get<InventoryBadgesSectionViewModel>()!.Initialize()
        );
        _app.Run(1);
        Assert.True(_app.Stage.Has("InventoryBadges/Heading/Unseen"));
        _app.Get<DialogManager>().SpawnDialogWithData<BadgeCaseScreenViewModel>();
        _app.Until(() => Case.GetBadges(self).Count == 1);
        _app.Run(1);
        // The count is still 1 while the case is open, and falls to 0 after Back.
        Assert.Equal(("On a roll", 1), (_app.Stage.Text("Badge_01/Title"), Case.UnSeenBadgesCount));
        Assert.Equal("Reach all three daily goals", _app.Stage.Text("Badge_02/Details"));
        // The day's and the week's goals each bring one; nobody has begun either.
        Assert.True(_app.Stage.Has("Next/Strip/Pages") && _app.Stage.Has("MarksLine"));
        // Badge 1 is still to be won here, so a challenge offers it; once it is given below, the
        // carousel drops it.
        Assert.Contains(Case.ChallengeCarouselItems, static challenge => challenge.Badge!.BadgeId == 1);
        _app.Stage.Tap("BadgeCase/Screen/Sheet/Panel/Bar/Back");
        _app.Run(1);
        Assert.Equal((0, false), (Case.UnSeenBadgesCount, _app.Stage.Has("InventoryBadges/Heading/Unseen")));

        // Looking at somebody else's doesn't count.
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, self.HqxId, "badge_1", "gift 2"));
        _ = Case.FetchBadgesForUser(self);
        _app.Until(() => Case.UnSeenBadgesCount == 1);
        Assert.DoesNotContain(Case.ChallengeCarouselItems, static challenge => challenge.Badge!.BadgeId == 1);
        // An empty UserModel is enough to be somebody other than the current player.
        _app.Get<DialogManager>().SpawnDialogWithData<BadgeCaseScreenViewModel>(new UserModel());
        _app.Run(1);
        _app.Stage.Tap("BadgeCase/Screen/Sheet/Panel/Bar/Back");
        _app.Run(1);
        Assert.Equal(1, Case.UnSeenBadgesCount);
    }
}
