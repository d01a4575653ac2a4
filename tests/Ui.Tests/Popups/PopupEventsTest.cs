/*
 * Checks which popup follows a trigger, when it may show again and what holds it back. Each test
 * starts with a played app whose cold launch has already shown Welcome. A test then sets in the
 * fake source which popups are due, sends a trigger and looks at what was shown. The trigger rows
 * added in Start decide the order and the pause between popups, and the content rows how often one
 * may show. Tests that restart the app must also replace the listener and call Start again.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class PopupEventsTest : IDisposable
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1);

    private readonly RecordedLog _log = new();
    private TestApp _app = new(table => table.AddAllBelowFeatures().Add(static _ => new Feature()));
    /// <summary>
    /// Replaced after a restart, because Start waits for the count to rise above zero and an old
    /// count would end that wait at once.
    /// </summary>
    private Heard<HandledPopupTriggerEvent> _handled = new();

    public PopupEventsTest() => Start();

    /// <summary>
    /// Read from the current app, so after a restart it is a new source with nothing shown and
    /// nothing due.
    /// </summary>
    private Feature Popups => _app.Get<Feature>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void One_popup_shows_the_first_that_is_due()
    {
        Assert.Equal(["Welcome"], Popups.Shown);
        // The order here is turned round on purpose: the trigger's row puts Second before Third,
        // and the row decides.
        Popups.Due = ["Third", "Second"];
        Assert.Equal(["Second"], Trigger("OnEnterGamelist"));
        // They rest before the next one.
        Assert.Empty(Trigger("OnEnterGamelist"));
        // An hour is more than the 30 minutes for which this trigger rests after a popup.
        _app.Skip(Hour);
        Assert.Equal(["Third"], Trigger("OnEnterGamelist"));
        _app.Skip(Hour);
        // Third is still due and the rest is over, but it has already been shown.
        Assert.Empty(Trigger("OnEnterGamelist"));
        // A trigger without a row is reported as handled too and brings nothing.
        Assert.Empty(Trigger("Unknown"));
    }

    /// <summary>
    /// Daily may show twice a day. It shows at hour 0 and hour 1, is kept away at hour 2 after the
    /// restart, and shows again at hour 25, when the day since the first showing is over.
    /// </summary>
    [Fact]
    public void What_has_shown_often_enough_stays_away_after_a_restart_and_comes_back_in_its_time()
    {
        Popups.Due = ["Daily"];
        Assert.Equal(["Daily"], Trigger("OnAfterTurn"));
        _app.Skip(Hour);
        Assert.Equal(["Daily"], Trigger("OnAfterTurn"));
        _app.Run(10);
        // What was shown must have been sent before the restart, or the new run might not know of
        // it.
        _app.Until(() => !_app.Get<RemoteStorageManager>().HasSomethingToSend);
        _app = _app.Restart();
        _handled = new Heard<HandledPopupTriggerEvent>();
        Start();
        Assert.Empty(Popups.Shown);
        Popups.Due = ["Daily"];
        _app.Skip(Hour);
        Assert.Empty(Trigger("OnAfterTurn"));
        _app.Skip(23 * Hour);
        Assert.Equal(["Daily"], Trigger("OnAfterTurn"));
    }

    [Fact]
    public void What_showed_while_the_clock_was_ahead_keeps_nothing_away()
    {
        // Daily has used up its two showings. Then all recorded times are moved 30 days ahead, as
        // if the clock had been wrong, and records from the future must not count against it.
        var known = _app.Get<RemoteStorageManager>().Facade<RemoteStorageModel.UIPopupEvents>().Model;
        Popups.Due = ["Daily"];
        Assert.Equal(["Daily"], Trigger("OnAfterTurn"));
        _app.Skip(Hour);
        Assert.Equal(["Daily"], Trigger("OnAfterTurn"));
        var ahead = (long)TimeSpan.FromDays(30).TotalMilliseconds;
        // The keys are copied first because the loop writes to the dictionary it goes through.
        foreach (var trigger in known.LastTriggerTime.Keys.ToList())
            known.LastTriggerTime[trigger] += ahead;
        foreach (var popup in known.ShownPopup.Values)
        {
            popup.FirstShownTimeMS.Value += ahead;
            popup.LastShownTimeMS.Value += ahead;
        }
        Assert.Equal(["Daily"], Trigger("OnAfterTurn"));
    }

    [Fact]
    public void What_found_no_room_counts_as_unseen()
    {
        Popups.Due = ["Third"];
        // The popup is asked to show but answers that it could not. That uses up neither its
        // showing nor the trigger's rest, so the next trigger brings it without a wait.
        Popups.HasRoom = false;
        Assert.Empty(Trigger("OnEnterGamelist"));
        Popups.HasRoom = true;
        Assert.Equal(["Third"], Trigger("OnEnterGamelist"));
    }

    [Fact]
    public void One_that_fails_or_never_answers_holds_nobody_up()
    {
        Popups.Due = ["Third"];
        // Second now throws and Slow never answers. Both stand before Third, which still has to
        // show within three seconds.
        Popups.Fails = true;
        GameEventBus.Instance.Dispatch(new PopupTriggerEvent("OnEnterGamelist"));
        _app.Run(3);
        Assert.Equal("Third", Popups.Shown[^1]);
        Assert.Contains("The popup Second can't say whether it is due.", _log.Texts);
    }

    [Fact]
    public void One_that_is_due_waits_for_none_that_comes_after_it()
    {
        Popups.Due = ["Second"];
        // Slow comes after Second in the row and has no answer yet. Second is shown within half a
        // second, so it did not wait for that answer.
        Popups.Slow = new();
        Trigger("OnEnterGamelist", isHandled: false);
        _app.Run(0.5);
        Assert.Equal(["Welcome", "Second"], Popups.Shown);
    }

    [Fact]
    public void One_that_says_late_that_it_is_due_shows_as_long_as_its_moment_lasts()
    {
        var handled = _handled.Count;
        Ask();
        // The trigger is reported as handled though Slow has not answered, and only Welcome has
        // been shown so far.
        Assert.Equal((handled + 1, 1), (_handled.Count, Popups.Shown.Count));
        // No other trigger has come since, so the late yes still brings the popup.
        Popups.Slow!.SetResult(true);
        _app.Run(1);
        Assert.Equal(["Welcome", "Slow"], Popups.Shown);

        _app.Skip(Hour);
        Ask();
        // Another trigger comes before the answer and ends the moment, so this time the late yes
        // brings nothing.
        Trigger("OnAfterTurn");
        Popups.Slow.SetResult(true);
        _app.Run(1);
        Assert.Equal(["Welcome", "Slow"], Popups.Shown);

        void Ask()
        {
            // A source can be completed only once, so each question needs a new one, set before
            // the trigger asks.
            Popups.Slow = new();
            Trigger("OnEnterGamelist", isHandled: false);
            _app.Run(3);
        }
    }

    /// <summary>
    /// The stats fail at first, so the nine moves that Third needs are unknown when the trigger
    /// comes. Once they arrive it shows without a new trigger.
    /// </summary>
    [Fact]
    public void One_for_which_it_takes_moves_shows_when_they_are_counted_late()
    {
        var isDown = true;
        // The answer has to be replaced before Play, and the constructor has already played the
        // first app.
        _app = _app.Restart();
        _app.Answers.Answer("get_pellow_stats", _ =>
            isDown ? (503, "") : (200, $$$"""{"{{{_app.Get<LoginManager>().HqxId}}}_WordGame":{"totalMoves":9}}""")
        );
        _handled = new Heard<HandledPopupTriggerEvent>();
        Start();
        _app.AddRows(new ProtoPopupContentConfig { Id = "Third", MinMoves = 9 });
        Popups.Due = ["Third"];
        Assert.Empty(Trigger("OnEnterGamelist"));
        isDown = false;
        _app.Run(10);
        Assert.Equal("Third", Popups.Shown[^1]);
    }

    [Fact]
    public void A_popup_waits_for_open_dialogs_and_gives_way_to_a_later_moment()
    {
        // Each of the two triggers has one popup that is due. Both wait behind the dialog, and
        // after it closes only that of the later trigger shows.
        Popups.Due = ["Second", "Daily"];
        var dialog = _app.Get<DialogManager>().SpawnStandardErrorDialog()!;
        _app.Run(1);
        Assert.Empty(Trigger("OnEnterGamelist", isHandled: false));
        Assert.Empty(Trigger("OnAfterTurn", isHandled: false));
        dialog.Close();
        _app.Run(1);
        Assert.Equal(["Welcome", "Daily"], Popups.Shown);
    }

    [Fact]
    public void None_comes_while_the_player_waits_for_what_he_has_set_off_in_a_dialog()
    {
        Popups.Due = ["Daily"];
        var dialog = _app.Get<DialogManager>().SpawnStandardErrorDialog()!;
        _app.Run(1);
        Assert.Empty(Trigger("OnAfterTurn", isHandled: false));
        // While this wait is open nothing shows, even though the dialog is already closed. The end
        // of the block releases it.
        using (_app.Get<DialogManager>().Waits.Begin())
        {
            dialog.Close();
            _app.Run(2);
            Assert.Equal(["Welcome"], Popups.Shown);
        }
        _app.Run(1);
        Assert.Equal(["Welcome", "Daily"], Popups.Shown);
    }

    [Fact]
    public void None_comes_between_a_hint_and_the_dialog_that_is_opened_by_the_tap_beside_it()
    {
        Popups.Due = ["Daily"];
        // The hint is made directly from its template, without a manager, and has to be
        // initialized and filled before it can show.
        var hint = Content.Load<SceneObject>("ui/Tooltip").WaitInPlace()!.Clone(null).Get<TooltipViewModel>()!;
        hint.Initialize();
        hint.SetViewProperties(new(), new(), new() { Description = ("Main", "dialog_error_body") });
        hint.StartShowAnimation(BlockerVariant.Transparent);
        _app.Run(1);
        Assert.Empty(Trigger("OnAfterTurn", isHandled: false));
        hint.StartHideAnimation();
        // Leaves a short gap between the hint and the dialog. The popup must not slip into it, and
        // comes only after the dialog has closed too.
        _app.Run(0.1);
        var menu = _app.Get<DialogManager>().SpawnStandardErrorDialog()!;
        _app.Run(1);
        Assert.Equal(["Welcome"], Popups.Shown);
        menu.Close();
        _app.Run(1);
        Assert.Equal(["Welcome", "Daily"], Popups.Shown);
    }

    [Fact]
    public void One_about_a_dialog_shows_in_it_and_nowhere_else()
    {
        Popups.Due = ["Second", "Daily"];
        var dialog = _app.Get<DialogManager>().SpawnStandardErrorDialog()!;
        _app.Run(1);
        // A trigger that names the top dialog as its place may show a popup while that dialog is
        // open. Once the dialog is closed, a trigger for the same place is handled but brings
        // nothing.
        var place = _app.Get<DialogManager>().DialogStack.TopDialog.Value;
        Assert.Equal(["Second"], Trigger("OnEnterGamelist", place: place));
        dialog.Close();
        _app.Run(1);
        Assert.Empty(Trigger("OnAfterTurn", place: place));
    }

    [Fact]
    public void What_waited_shows_only_if_it_is_still_due()
    {
        var popups = _app.Get<PopupManager>();
        Popups.Due = ["Third", "Second"];
        // Second would come first if it were chosen now. Whether a popup is due is asked again
        // after the block is lifted, so Third shows instead.
        popups.SuppressPopups(true, "test");
        Assert.Empty(Trigger("OnEnterGamelist", isHandled: false));
        _app.Run(1);
        Popups.Due = ["Third"];
        popups.SuppressPopups(false, "test");
        _app.Run(1);
        Assert.Equal(["Welcome", "Third"], Popups.Shown);
    }

    [Fact]
    public void Queued_ones_come_one_after_the_other_once_nothing_speaks_against_them()
    {
        var (popups, dialogs) = (_app.Get<PopupManager>(), _app.Get<DialogManager>());
        List<DialogController> shown = [];
        popups.SuppressPopups(true, "test");
        // Even an immediate popup waits while popups are suppressed, and the second waits until
        // the dialog of the first has closed.
        for (var number = 0; number < 2; number++)
            popups.QueueDynamicPopup(new PopupQueueData("test", Show), immediate: true);
        Assert.Empty(shown);
        popups.SuppressPopups(false, "test");
        _app.Run(1);
        Assert.Single(shown);
        shown[0].Close();
        _app.Run(1);
        Assert.Equal(2, shown.Count);

        // Keeps each dialog so that the test can count and close it.
        DialogController Show()
        {
            shown.Add(dialogs.SpawnStandardErrorDialog()!);
            return shown[^1];
        }
    }

    /// <summary>
    /// Brings the app to the point at which the cold launch has been handled. Rows and the due
    /// popup come before the managers are fetched and the launch is dispatched. The row for the
    /// game list also names Nobody, which no source offers and which therefore has to be passed
    /// over.
    /// </summary>
    private void Start()
    {
        _app.AddRows(
            new ProtoPopupTriggerConfig { Id = "OnColdLaunch", PopupPriority = ["Welcome"] },
            new ProtoPopupTriggerConfig
            {
                Id = "OnEnterGamelist",
                PopupPriority = ["Nobody", "Second", "Slow", "Third"],
                CooldownMinutes = 30,
            },
            new ProtoPopupTriggerConfig { Id = "OnAfterTurn", PopupPriority = ["Daily"] },
            new ProtoPopupContentConfig
            {
                Id = "Daily",
                Limit = new PopupContentLimit { Occurrences = 2, Days = 1 },
            }
        );
        Popups.Due = ["Welcome"];
        _app.Get<PopupEventsManager>();
        _app.Get<PopupEventsTriggersManager>();
        _app.Play();
        GameEventBus.Instance.Dispatch(new ColdLaunchEvent());
        var games = _app.Get<GamesManager>();
        _app.Until(() => games.IsInitialized.Value);
        _ = games.FetchGames(default);
        _app.Until(() => _handled.Count > 0);
    }

    /// <returns>What it brought.</returns>
    private string[] Trigger(string key, bool isHandled = true, DialogBase? place = null)
    {
        // Both counts are taken before the trigger is sent, so only what it brought is returned.
        // With isHandled false there is no wait, and what shows later has to be read from Shown.
        var (shown, handled) = (Popups.Shown.Count, _handled.Count);
        _app.Get<PopupEventsTriggersManager>().TrySendTrigger(key, place);
        if (isHandled)
            _app.Until(() => _handled.Count > handled);
        return [.. Popups.Shown.Skip(shown)];
    }

    /// <summary>
    /// A source of five popups whose answers the tests control. It lists Third before Second,
    /// unlike the trigger's row, so the order of showing can't come from here.
    /// </summary>
    private sealed class Feature : IPopupSource
    {
        public List<string> Shown { get; } = [];

        public string[] Due { get; set; } = [];

        /// <summary>
        /// Makes Second throw when asked whether it is due and leaves Slow without an answer for
        /// good.
        /// </summary>
        public bool Fails { get; set; }

        /// <summary>
        /// Holds only for the popups made by the helper below; Second and Slow show regardless.
        /// </summary>
        public bool HasRoom { get; set; } = true;

        /// <summary>
        /// While this is null, Slow answers at once that it is not due.
        /// </summary>
        public TaskCompletionSource<bool>? Slow { get; set; }

        /// <summary>
        /// The callbacks read the properties when they are called, so a test can change the answers
        /// after the popups have been handed over.
        /// </summary>
        public IEnumerable<PopupConfig> Popups =>
            [
                Popup("Third"),
                Popup("Welcome"),
                Popup("Daily"),
                new(
                    "Second",
                    () =>
                        Fails
                            ? throw new InvalidOperationException("no idea")
                            : Task.FromResult(Due.Contains("Second")),
                    () => Shown.Add("Second")
                ),
                new(
                    "Slow",
                    () => Fails ? new TaskCompletionSource<bool>().Task : Slow?.Task ?? Task.FromResult(false),
                    () => Shown.Add("Slow")
                ),
            ];

        private PopupConfig Popup(string key) => new(key, () => Due.Contains(key), () => Show(key));

        /// <summary>
        /// The result tells whether the popup really showed; false leaves it unrecorded.
        /// </summary>
        private bool Show(string key)
        {
            if (HasRoom)
                Shown.Add(key);
            return HasRoom;
        }
    }
}
