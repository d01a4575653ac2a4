/*
 * Runs the week of daily gifts in a whole app: tests tap elements by name or text, then read the
 * stage and the manager. Start builds the UI and waits until the gifts are known; Begin also opens
 * the popup, which the tap tests need before the first tap. Tests poll with Until after a tap, a
 * clock change or a restart, because the result comes some frames later. A hook on the app's
 * answers decides per request what gets lost. Restart returns another app that has to be put into
 * the field, since the helpers, Week and Dispose go through it.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Goals;

public sealed class DailyCalendarTest : IDisposable
{
    /// <summary>
    /// Not readonly, because tests replace it with what Restart returns; Dispose then ends
    /// whichever app is held last.
    /// </summary>
    private TestApp _app = new(table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<Store.StoreUIManager>()
            .AddFeaturesBeside<DailyLoginBonusManagerV2>()
    );

    /// <summary>
    /// Looked up on each access, so after a restart it yields the new app's manager and not a stale
    /// one.
    /// </summary>
    private DailyLoginBonusManagerV2 Week => _app.Get<DailyLoginBonusManagerV2>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_gift_is_taken_once_also_when_its_answer_is_lost()
    {
        Begin();
        var coins = _app.Get<EconomyManager>().CoinBalance;
        _app.Answers.Lost = request =>
            request.RequestId == "post_daily_login_calendar_rewards" ? Loss.Answer : Loss.Nothing;
        _app.Stage.Tap("Claim");
        _app.Until(() => _app.Stage.Has("StandardDialog/Primary"));
        // Answers must come through again before the second tap, or the retry would be lost like
        // the first claim.
        _app.Answers.Lost = null;
        _app.Run(1);
        _app.Stage.Tap("StandardDialog/Primary");
        _app.Run(1);
        _app.Stage.Tap("Claim");
        _app.Until(() => _app.Stage.HasText("All yours"));
        _app.Until(() => _app.Get<EconomyManager>().CoinBalance == coins + 5);

        _app = _app.Restart();
        Begin();
        _app.Until(() => Week.IsTodaysRewardClaimed);
        // One gift is worth 5 coins here. Had the retry been granted as well, the balance would be
        // coins + 10.
        Assert.Equal(coins + 5, _app.Get<EconomyManager>().CoinBalance);
    }

    [Fact]
    public void A_gift_whose_answer_comes_late_is_shown_then()
    {
        Begin();
        _app.Answers.Lost = request =>
            request.RequestId == "post_daily_login_calendar_rewards" ? Loss.Answer : Loss.Nothing;
        _app.Stage.Tap("Claim");
        _app.Until(() => _app.Stage.Has("StandardDialog/Primary"));

        _app = _app.Restart();
        // Start and not Begin: nothing here opens the popup or taps, so the text has to come up
        // from the unfinished claim alone.
        Start();
        _app.Until(() => _app.Stage.HasText("All yours"));
    }

    [Fact]
    public void Whoever_shuts_the_lid_as_he_takes_a_gift_reads_a_week_later_that_its_day_is_over()
    {
        // Whatever else was asked has waited for a week.
        using var log = new RecordedLog();
        Begin();
        _app.Answers.Lost = request =>
        {
            if (request.RequestId != "post_daily_login_calendar_rewards")
                return Loss.Nothing;
            // The hook removes itself at the first claim, so the clock leaps just once; the null
            // is also the signal that the test waits for below.
            _app.Answers.Lost = null;
            // The time passes while the claim is under way: it was tapped on its own day but is
            // dealt with eight days later.
            _app.Clock.Advance(TimeSpan.FromDays(8));
            return Loss.Nothing;
        };
        _app.Stage.Tap("Claim");
        _app.Until(() => _app.Answers.Lost is null);
        _app.Run(1);
        _app.Until(() => _app.Stage.HasText("The day of that gift is over. Today’s is waiting for you."));
    }

    [Fact]
    public void The_next_gift_waits_as_soon_as_the_day_turns()
    {
        Begin();
        _app.Stage.Tap("Claim");
        _app.Until(() => Week.IsTodaysRewardClaimed);
        // The index counts from 0 and stays on the claimed gift; the turn of the day moves it to
        // 1, not the claim.
        Assert.Equal(0, Week.ClaimIndex);
        _app.Clock.Advance(TimeSpan.FromDays(1));
        _app.Until(() => Week.ClaimIndex == 1);
        Assert.False(Week.IsTodaysRewardClaimed);
    }

    [Fact]
    public void Each_gift_is_offered_once_also_to_who_comes_earlier_than_the_day_before()
    {
        // Ties the trigger that Offers dispatches to the popup under test.
        _app.AddRows(new ProtoPopupTriggerConfig { Id = "OnEnterGamelist", PopupPriority = ["DailyLoginV2"] });
        Content.Load<SceneObject>("scenes/UIRoot").WaitInPlace()!.Clone(null);
        _ = (_app.Get<DailyLoginBonusUIManagerV2>(), _app.Get<PopupEventsManager>());
        _app.Play();
        _app.Until(() => Week.DailyLoginRewardModels.Count > 0);
        _app.Get<FeatureProgressionManager>().OverrideUnlockFeature(MilestoneFeatureNames.DailyLoginCalendarV2);
        _app.Until(() => Week.IsAvailable);
        // Whoever has just begun plays first.
        _app.Skip(TimeSpan.FromMinutes(15));
        Assert.False(Offers());
        // Counts as having played: the same trigger offered nothing before this event and offers
        // the popup right after it.
        GameEventBus.Instance.Dispatch(
            new DidNavigateEvent(new(new ProtoNavigationRoute { Route = NavigationRoute.Gameboard }), null)
        );

        // The elements run in order and their hours add up: asked at 0, 1, 23, 24 and 47 hours.
        // The popup shown at 0 comes again at 23, so less than a full day is enough, while one
        // hour after a showing is not.
        bool[] offers = [Offers(), Offers(after: 1), Offers(after: 22), Offers(after: 1), Offers(after: 23)];

        Assert.Equal([true, false, true, false, true], offers);
        // The clock was ahead then, and has been put right.
        var shown = _app.Get<PopupEventsManager>().GetShownPopupData("DailyLoginV2");
        // Puts the last showing 30 days into the future. That must not silence the popup for a
        // month: it is offered at once, then not again in the same moment.
        shown.LastShownTimeMS.Value += 30L * TimeUtils.DayInMillis;
        Assert.Equal([true, false], [Offers(), Offers()]);

        // Moves the clock, fires the trigger and looks for the dialog on the stack. It closes what
        // it finds, so that the next call doesn't see the same dialog again.
        bool Offers(int after = 0)
        {
            _app.Skip(TimeSpan.FromHours(after));
            GameEventBus.Instance.Dispatch(new PopupTriggerEvent("OnEnterGamelist"));
            _app.Run(3);
            var offer = _app.Get<DialogManager>().DialogStack.GetDialog<DailyLoginBonusCardV2ViewModel>();
            offer?.Close();
            _app.Run(1);
            return offer is not null;
        }
    }

    [Fact]
    public void The_week_promises_its_box_only_while_enough_days_are_left()
    {
        Begin();
        // No gift is taken here. At index 2 five days of the seven are left and the box can still
        // be won; at index 3 only four are, and the text changes.
        for (var day = 1; day <= 3; day++)
        {
            Assert.Equal("Five days win you the gold box", _app.Stage.Text("Bonus"));
            _app.Clock.Advance(TimeSpan.FromDays(1));
            _app.Until(() => Week.ClaimIndex == day);
        }
        Assert.Equal("There’s another box next week", _app.Stage.Text("Bonus"));
    }

    [Fact]
    public void Each_gift_is_on_one_page_also_with_the_box_that_five_of_them_bring()
    {
        Begin();
        for (var day = 1; day <= 5; day++)
        {
            _app.Stage.Tap("Claim");
            _app.Until(() => _app.Stage.Has("RewardsDialog/Continue"));
            _app.Run(1);
            _app.Stage.Tap("RewardsDialog/Continue");
            _app.Run(3);
            // A single Continue has to empty the stack, on the fifth day too, when the box comes
            // along; a page of its own for the box would still lie here.
            Assert.Empty(_app.Get<DialogManager>().DialogStack.AllDialogs);
            _app.Clock.Advance(TimeSpan.FromDays(1));
            _app.Until(() => Week.ClaimIndex == day);
            _app.Get<DailyLoginBonusUIManagerV2>().ShowPopup();
            _app.Until(() => _app.Stage.Has("Week/Head"));
            _app.Run(1);
        }
        Assert.True(Week.IsBonusClaimed);
    }

    [Fact]
    public void Each_scene_of_a_day_can_bring_another_amount()
    {
        const WatchToEarnSurfacingPoint Place = WatchToEarnSurfacingPoint.DailyBonus;
        Begin();
        var scenes = _app.Get<WatchToEarnUIManager>();
        var settings =
            (IDictionary<string, string>)
                _app.Get<ExvoManager>().GetOptimization(ExvoOptimizations.WatchToEarn)!.Variables!;
        settings["enable_varying_rewards"] = "true";
        // The blank and the x are passed over, which leaves 50, 100 and 200 for the first, second
        // and third scene.
        settings["w2e_daily_calendar_varying_rewards"] = "50,,100,x,200";
        // Set above the three amounts, so that it is the end of the list and not this cap that
        // makes the fourth scene invalid.
        settings["UniversalDailyViewCap"] = "9";
        var seen = _app.Get<RemoteStorageManager>().Facade<RemoteStorageModel.WatchToEarn>().Model.LocalImpressions;
        foreach (var coins in new[] { 50, 100, 200 })
        {
            Assert.Equal((coins, true), (scenes.GetCoinRewardAmount(Place), scenes.IsValid(Place)));
            // Records a scene as seen, which moves on to the next amount. Adding the coins gives
            // the entries different times even within one millisecond.
            seen.Add(new(TimeUtils.ServerUnixMS() + coins, $"{Place}"));
        }
        Assert.False(scenes.IsValid(Place));
    }

    private void Begin()
    {
        Start();
        _app.Get<DailyLoginBonusUIManagerV2>().ShowPopup();
        _app.Until(() => _app.Stage.Has("Week/Head"));
        _app.Run(1);
    }

    private void Start()
    {
        Content.Load<SceneObject>("scenes/UIRoot").WaitInPlace()!.Clone(null);
        _ = (_app.Get<DailyLoginBonusUIManagerV2>(), _app.Get<EconomyManager>());
        _app.Play();
        // The gifts arrive some time after Play; Begin opens the popup only once they are there.
        _app.Until(() => Week.DailyLoginRewardModels.Count > 0);
    }
}
