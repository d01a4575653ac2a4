/*
 * Follows a guest who visits for a while, invites the player and gives a frame for three wins. The
 * tests bring the app to the visit with Begin, or with Meet where no invitation is expected, and
 * let the guest give up at the back end instead of playing games out. Later visits are reached by
 * skipping time and restarting, which replaces the app, so managers are looked up anew through the
 * properties. After a restart Begin has to run again before the guest is asked for anything.
 */
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Solo;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Solo;

public sealed class GuestVisitTest : IDisposable
{
    /// <summary>
    /// 42 days. The same guest is back by then, with a different frame.
    /// </summary>
    private static readonly TimeSpan UntilNextVisit = TimeSpan.FromDays(3 * 14);

    // It begins in a week with a guest.
    private TestApp _app = MakeApp();

    /// <summary>
    /// Looked up on each use, because a test may have put another app into the field.
    /// </summary>
    private CelebrityPracticePartnersManager Guests => _app.Get<CelebrityPracticePartnersManager>();

    private GamesManager Games => _app.Get<GamesManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Three_wins_bring_a_frame_once_and_the_next_visit_another_one()
    {
        Begin();
        var (guest, frame) = (Guests.CelebribotHqxId, Guests.RewardProductId);
        Win();
        Win();
        // Two wins are not enough, neither for the app nor for the back end.
        Assert.False(Guests.CanDisplayRewards);
        AtBackend(call => Assert.False(IsGranted(call, frame)));
        Win();
        // Win waits for the games alone; the claim of the reward may arrive later.
        _app.Until(() => Guests.HasClaimedReward);
        Assert.True(Guests.CanDisplayRewards);
        Guests.ShowRewardDialog();
        Win();
        // The fourth win counts as a victory, but the wins towards the frame stay at 3, and there
        // is no second reward to show.
        Assert.Equal((4, 3, false), (Guests.NumVictories, Guests.WonGames, Guests.CanDisplayRewards));

        // What is sent meanwhile finds that the login has run out.
        using (new RecordedLog())
        {
            _app.Skip(UntilNextVisit);
            _app = _app.Restart();
        }
        Begin();
        Assert.Equal((guest, 0, false), (Guests.CelebribotHqxId, Guests.NumVictories, Guests.HasClaimedReward));
        Assert.NotEqual(frame, Guests.RewardProductId);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_sees_his_third_win_only_after_the_visit_has_the_frame_all_the_same_and_wears_what_he_wanted_last(
        bool hasChosenAnother
    )
    {
        Begin();
        var frame = Guests.RewardProductId;
        Win();
        Win();
        // The wish is made while the frame is still missing, and it has to outlast the restart.
        Guests.PutOnRewardWhenItComes();
        if (hasChosenAnother)
        {
            var player = _app.Get<UserManager>().CurrentUserId;
            // The other frame has to be owned before it can be put on. This wish is the later one,
            // so it has to beat the one for the reward.
            AtBackend(call => call.Feature<Wallet>().Give(call, player, "profile_frame_castle", "gift"));
            _ = _app.Get<ProfileFramesManager>().EquipProfileFrameAsync("profile_frame_castle");
        }
        // Unlike Win, this fetches no games afterwards, so the app leaves the visit without having
        // been told of the third win.
        GiveUp(_app.Wait(Guests.CreateGame(GameCreateType.Rematch, "test"))!);
        using (new RecordedLog())
        {
            _app.Skip(UntilNextVisit);
            _app = _app.Restart();
        }
        Begin();
        // Granted once, though the win was seen late.
        Assert.Equal(1, _app.Get<EconomyManager>().GetRemainingUses(frame));
        var worn = hasChosenAnother ? "profile_frame_castle" : frame;
        _app.Until(() => _app.Get<ProfileFramesManager>().ProfileFrameId == worn);
        // A frame that comes late could still replace the right one, so it has to stay on for a
        // while.
        _app.Run(1);
        Assert.Equal(worn, _app.Get<ProfileFramesManager>().ProfileFrameId);
    }

    [Fact]
    public void He_invites_a_player_once_though_two_devices_ask_for_it()
    {
        Begin();
        var (player, guest) = (_app.Get<UserManager>().CurrentUserId, Guests.CelebribotHqxId);
        // Begin has waited for this game, so the request below is the second one for the same
        // guest.
        var invitation = Guests.ActiveGame!.Id;
        AtBackend(call =>
        {
            var wish = new CreateGameParams { SwapCreator = true, CreateType = "ManualBotMatched" };
            // The second request is not turned down: it gets the game that is there already.
            Assert.Null(call.Feature<GameBook>().Open(call, player, guest, wish, out var game));
            Assert.Equal(invitation, game!.Id);
        });
    }

    /// <summary>Three wins take some time.</summary>
    [Fact]
    public void He_invites_nobody_an_hour_before_he_leaves()
    {
        Meet();
        // The first app serves to measure the visit. Meeting the guest took it some time, say two
        // minutes, so this leaves an hour and two minutes on a fresh app. The second meeting takes
        // about as much again, and the run after it brings the rest under 3600 seconds.
        var untilLastHour = TimeSpan.FromSeconds(Guests.RemainingSeconds) - TimeSpan.FromHours(1);
        _app.Dispose();
        _app = MakeApp();
        _app.Clock.Advance(untilLastHour);
        Meet();
        _app.Run(3);
        Assert.InRange(Guests.RemainingSeconds, 1, 3600);
        // Begin can't be used here, since it would wait for the very invitation that must not
        // come.
        Assert.Null(Guests.ActiveGame);
    }

    private static TestApp MakeApp() =>
        new(static table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<UserViewModel>()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddThemes()
                .AddStore()
                .AddGuests()
        );

    /// <summary>Ends when the guest has invited the player.</summary>
    private void Begin()
    {
        Meet();
        _app.Until(() => Guests.ActiveGame is not null);
    }

    private void Meet()
    {
        // Asking for the managers creates them, so that they are there when the login begins.
        _ = (Guests, _app.Get<GameUIManager>(), _app.Get<ExternalAssetManager>());
        _app.Play();
        _app.Wait(Games.FetchGames(GamePollSubType.ColdLaunch));
        var progression = _app.Get<FeatureProgressionManager>();
        // The override comes after the progression is ready, and the event after the override has
        // taken effect. Then the guest can show up.
        _app.Until(() => progression.IsFeatureProgressionReadyObservable.Value);
        progression.OverrideUnlockFeature(MilestoneFeatureNames.FriendlyFaceOff);
        _app.Until(() => progression.IsFeatureUnlocked(MilestoneFeatureNames.FriendlyFaceOff));
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.FriendlyFaceOff]));
        _app.Until(() => Guests.ShouldShowCelebribotEvent);
    }

    private void Win()
    {
        var game = _app.Wait(Guests.CreateGame(GameCreateType.Rematch, "test"))!;
        Assert.True(game.HasAcceptedInvite);
        GiveUp(game);
        // The guest gave up at the back end, and the app learns of it by this forced fetch. It
        // updates the same game object, which is why that can be asked below.
        _app.Wait(Games.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true));
        Assert.True(game.IsLocalPlayerWinner);
    }

    /// <summary>The guest does.</summary>
    private void GiveUp(GameModel game)
    {
        // Read here and not in the action, which runs on another thread than the app.
        var guest = Guests.CelebribotHqxId;
        AtBackend(call =>
        {
            var stored = call.Feature<GameStore>().Find(call, game.Id!.Value)!;
            call.Feature<GameBook>().GiveUp(call, stored, guest);
        });
    }

    /// <summary>What it has to load it loads beside the app's thread.</summary>
    private void AtBackend(Action<Call> action) =>
        _app.Wait(
            Task.Run(() =>
            {
                _app.Backend.Do(action);
                // The value is there because Wait needs a task with a result. The app is stepped
                // while the action runs.
                return true;
            })
        );

    private static bool IsGranted(Call call, string frame)
    {
        // The answer comes back on the message itself: whoever grants the frame marks it as agreed
        // while it is told.
        var asked = new PackageAsked(frame);
        call.Tell(asked);
        return asked.IsAgreed;
    }
}
