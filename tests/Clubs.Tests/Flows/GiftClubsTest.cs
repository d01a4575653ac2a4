/*
 * Plays one path from end to end: a player without a club claims a gift with club trophies, is
 * offered a club beside it, taps, and finds the trophies counted. App.Backend.Do changes the
 * backend behind the client's back, while the client is driven by events, taps and its managers. A
 * club has to exist before the restart, and the feature has to be unlocked and the intro seen
 * before the claim event goes out.
 */
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Clubs;

public sealed class GiftClubsTest()
    : ClubsTest(static table =>
        table
            .AddFeaturesBeside<UserViewModel>()
            .AddFeaturesBeside<GameboardViewModel>()
            .AddThemes()
            .AddStore()
            .AddDailyCalendar()
    )
{
    [Fact]
    public void Trophies_of_a_gift_come_along_into_the_club_that_is_joined_beside_it()
    {
        FoundElsewhere(GuildInviteStatus.Open);
        Restart();
        // Only resolved so that the manager exists when the claim event is dispatched further
        // down.
        _ = App.Get<DailyLoginBonusUIManagerV2>();
        App.Until(() => Flows.FirstOpenRecommendation is not null);
        var progression = App.Get<FeatureProgressionManager>();
        App.Until(() => progression.IsFeatureProgressionReadyObservable.Value);
        progression.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        App.Until(() => Guilds.IsEnabledAndFeatureUnlocked);
        // Nobody joins what he hasn't heard of.
        Assert.Null(App.Get<GiftClubs>().FindOffer());
        Flows.Seen.HasSeenGuildsIntroSlidesFTUE.Value = true;
        var gift = new DailyLoginBonusV2ClaimResponse
        {
            GrantedDailyReward = new()
            {
                RewardPackage = "trophies",
                CoinProducts =
                [
                    new()
                    {
                        ProductIdentifier = "lxo3_club_trophies",
                        ProductType = new(CoinProductType.GuildTrophy),
                        Quantity = 20,
                    },
                ],
            },
        };
        // The event below tells only the client of a claim, so the backend's wallet is given the
        // gift separately.
        App.Backend.Do(call => call.Feature<Wallet>().Give(call, Self, "login_gift_club", "a gift"));

        GameEventBus.Instance.Dispatch(new DailyLoginBonusClaimEventV2(gift));
        App.Until(() => App.Stage.Has("JoinClub"));
        App.Run(1);
        // Kept before Wasps is founded. By the tap Wasps is the first recommendation, yet the club
        // joined must be the one the button named.
        var button = App.Stage.Text("JoinClub");
        // Another club would come first by now.
        var wasps = FoundElsewhere(GuildInviteStatus.Open, "Wasps");
        var friend = NewPlayer("Ben");
        App.Backend.Do(call => ClubWaiting.Invite(call, wasps, friend, Self));
        Wait(Guilds.FetchAllInvitesForCurrentPlayerAsync());
        Assert.Equal("Wasps", Flows.FirstOpenRecommendation?.Name);
        App.Stage.Tap("JoinClub");
        App.Until(() => Guilds.IsInGuild);
        Assert.Equal(button, $"Join {Guilds.CurrentGuild!.Name}");

        var trophies = 0L;
        App.Backend.Do(call =>
            trophies = call.Data.Number($"select sum(count) from trophies where player = {Self.Value}") ?? 0
        );
        Assert.Equal(20, trophies);
    }
}
