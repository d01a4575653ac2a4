/*
 * Builds the list of popups the event can raise, each pairing an awaited condition with an action,
 * and some with a callback that takes back what was recorded. Conditions read Seen after the waits
 * in WhenKnown and WhenPlayable; the actions then write to Seen what makes the same condition fail
 * next time. The ending-soon and end dialogs both depend on the id recorded for the start dialog,
 * so that id must be kept right. Standard dialogs go through Show, which also tracks view, click
 * and dismiss.
 */
using Lexaloo.Common.Time;
using Lexaloo.Simulation;

namespace Lexaloo.Events;

// What the event says on its own account, each once for each event.
public sealed partial class VadevIdeveUIManager
{
    /// <summary>
    /// The two limits are compared differently, games with &lt;= and suggestions with &gt;. Two
    /// games and three recommendations pass, two games and two recommendations don't.
    /// </summary>
    private const int MostGamesToSuggest = 2;
    private const int LeastSuggestions = 2;

    public IEnumerable<PopupConfig> Popups =>
        [
            new("VadevIdeveEventStartDialog", WhenPlayable(ShouldShowEventStartDialog), ShowEventStartDialog, () =>
                Seen.LastShownEventStartDialogChallengeId.Value = 0
            ),
            new(
                "VadevIdeveEventEndingSoonDialog",
                WhenPlayable(ShouldShowEventEndingSoonDialog),
                ShowEventEndingSoonDialog,
                () => Seen.TimesSeenEndingSoonDialog.Value--
            ),
            new("VadevIdeveGameCreateDialog", WhenPlayable(ShouldShowGameCreateDialog), () =>
                _dialogs.SpawnDialogWithData<VadevIdeveStartGameDialogViewModel>()
            ),
            new("VadevIdeveEventEndDialog", WhenKnown(ShouldShowEndDialog), ShowEventEndDialog, () =>
                Seen.LastShownEventEndDialogChallengeId.Value = 0
            ),
            new("VadevIdeveBoardFtue", WhenKnown(ShouldIntroduceBoard), IntroduceBoard),
        ];

    /// <summary>
    /// Zero means that no challenge is known, which is why ShouldShowEndDialog accepts only a
    /// recorded id above zero.
    /// </summary>
    private long EventId => _event.VadevIdeveChallengeModel?.Id ?? 0;

    /// <summary>
    /// Empty if any part of the configuration is missing; the length test in
    /// ShouldShowEventEndingSoonDialog then fails and no warning is shown.
    /// </summary>
    private int[] WarningDays => _event.VadevIdeveChallengeModel?.Config?.EventEndingDialog?.DaysBeforeEndingSoon ?? [];

    /// <summary>What was shown on other devices counts too, and an event that isn't known yet isn't over.</summary>
    private Func<Task<bool>> WhenKnown(Func<bool> shouldShow) =>
        async () =>
        {
            await Task.WhenAll(WhenInitialized, _remote.WhenFirstFetchComplete, _event.WhenEventsKnown);
            return shouldShow();
        };

    /// <summary>The same for what offers a game.</summary>
    private Func<Task<bool>> WhenPlayable(Func<bool> shouldShow) =>
        async () =>
        {
            await _event.WhenPartnersKnown;
            return await WhenKnown(shouldShow)();
        };

    /// <summary>
    /// PlayWith and the handler of sent moves record the same id, so this is also false for a
    /// player who began or moved in a game during the event.
    /// </summary>
    private bool ShouldShowEventStartDialog() =>
        _event.IsChallengeActive && Seen.LastShownEventStartDialogChallengeId.Value != EventId;

    private DialogController? ShowEventStartDialog()
    {
        var dialog = _dialogs.SpawnDialogWithData<VadevIdeveEventStartDialogViewModel>();
        // Recorded only when a dialog was really spawned, so a null result leaves the popup due.
        if (dialog is not null)
            Seen.LastShownEventStartDialogChallengeId.Value = EventId;
        return dialog;
    }

    private bool ShouldShowEventEndingSoonDialog()
    {
        if (!_event.IsChallengeActive || Seen.LastShownEventStartDialogChallengeId.Value != EventId)
            return false;
        var times = TimesWarned;
        // The count of warnings picks the next limit, and this test guards the index. With days
        // [3, 1] the first warning needs less than three days left, the second less than one, and
        // a third never comes. The last line leaves out a player at the maximum with no game
        // waiting, for whom Play could only open the nobody dialog.
        return times < WarningDays.Length
            && _event.VadevIdeveChallengeModel is { IsCompleted.Value: false, TimeLeftSeconds: var left }
            && left < (long)WarningDays[times] * TimeUtils.DayInSeconds
            && Seen.MoveMadeForChallengeId.Value == EventId
            && (!_event.IsAtMaxGames || _event.YourTurnGame is not null);
    }

    /// <summary>For whoever has played in it, and has few games left.</summary>
    private bool ShouldShowGameCreateDialog() =>
        _event is { IsChallengeActive: true, IsAtMaxGames: false }
        && Seen.MoveMadeForChallengeId.Value == EventId
        && _event.VadevIdeveGames.Count() <= MostGamesToSuggest
        && _event.Recommendations.Count > LeastSuggestions;

    /// <summary>
    /// The counter belongs to the event whose id is stored beside it. For another event it reads as
    /// 0, so no reset is needed when a new one begins.
    /// </summary>
    private long TimesWarned =>
        Seen.LastShownEventEndingSoonDialogChallengeId.Value == EventId ? Seen.TimesSeenEndingSoonDialog.Value : 0;

    private DialogController? ShowEventEndingSoonDialog()
    {
        // Must be read before the new id is stored below. With 2 warnings left from event 7, event
        // 8 reads 0 here and stores 1; read afterwards, it would take over the 2 and store 3.
        var times = TimesWarned;
        var dialog = Show(
            "SuperScoreSoonDialog",
            "event_ending_soon",
            () => Play().DoNotAwait(Log<VadevIdeveUIManager>.Instance),
            ("time", LocTimeUtils.GetLocalizedTimeIntervalText(_event.VadevIdeveChallengeModel!.TimeLeftSeconds, false))
        );
        if (dialog is null)
            return null;
        Seen.LastShownEventEndingSoonDialogChallengeId.Value = EventId;
        Seen.TimesSeenEndingSoonDialog.Value = times + 1;
        return dialog;
    }

    /// <summary>For whoever has played in it.</summary>
    private bool ShouldShowEndDialog() =>
        _event.IsFeatureUnlocked()
        && !_event.IsChallengeActive
        && Seen.LastShownEventStartDialogChallengeId.Value is > 0 and var shown
        && Seen.MoveMadeForChallengeId.Value == shown
        && Seen.LastShownEventEndDialogChallengeId.Value != shown;

    public DialogController? ShowEventEndDialog()
    {
        var dialog = Show("SuperScoreEndDialog", "event_ended", static () => { });
        // Stores the id recorded at the start and not EventId, because ShouldShowEndDialog
        // compares with that one.
        if (dialog is not null)
            Seen.LastShownEventEndDialogChallengeId.Value = Seen.LastShownEventStartDialogChallengeId.Value;
        return dialog;
    }

    /// <param name="name">For what is counted.</param>
    private DialogController? Show(string id, string name, Action agree, params (string, object?)[] texts)
    {
        var dialog = _dialogs.SpawnStandardDialog(id, Agree, texts: texts);
        if (dialog is not null)
            CountEnd().DoNotAwait(Log<VadevIdeveUIManager>.Instance);
        return dialog;

        void Agree()
        {
            VadevIdeveTaxonomy.TrackDialog(name, "click");
            agree();
        }

        // Not awaited by Show, so the dialog is returned at once. The method runs up to its first
        // await straight away, which tracks the view before Show returns.
        async Task CountEnd()
        {
            VadevIdeveTaxonomy.TrackDialog(name, "view");
            await dialog.WhenClosed;
            VadevIdeveTaxonomy.TrackDialog(name, "dismiss");
        }
    }

    /// <summary>
    /// Remembered as a plain flag without an event id, so unlike the dialogs it isn't repeated for
    /// a later event.
    /// </summary>
    private bool ShouldIntroduceBoard() =>
        !Seen.HasSeenPlayMysteryTileFtueTooltip.Value && _gameboard.GameboardState?.GameType == GameType.VadevIdeve;

    private void IntroduceBoard()
    {
        Seen.HasSeenPlayMysteryTileFtueTooltip.Value = true;
        GameEventBus.Instance.Dispatch(SuperScoreIntroducedEvent.Instance);
    }
}
