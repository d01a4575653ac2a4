/*
 * Plans the local notifications of the word wheels, answers taps on them and offers two popups.
 * Every WordWheelChangedEvent recomputes the times of three reminders and hands them to Remind,
 * which touches the notification manager only if a time has really moved. The times last asked for
 * are kept in _reminders, and that record must be cleared whenever the scheduled notifications are
 * cancelled elsewhere.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Events;

// Who has begun is told when there are more wheels, and before the last ones go.
public sealed partial class WordWheelUIManager
    : ILocalNotificationProvider,
        IPopupSource,
        IEventSubscriber<WordWheelChangedEvent>,
        IEventSubscriber<RescheduleLocalNotificationsEvent>
{
    private const string EndingSoon = "ending_soon";
    private const string FreePuzzle = "free_puzzle";
    private const string FreeBonusPuzzle = "free_bonus_puzzle";
    private const int HoursBeforeEnd = 6;

    /// <summary>
    /// Last requested server time in Unix seconds by reminder type; a missing entry counts as 0,
    /// which means none.
    /// </summary>
    private readonly Dictionary<string, long> _reminders = [];

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "CasualGame",
                () => _wordWheel is { ShouldShowEventCard: true, IsNew: true, FirstPlayable: not null },
                () => SpawnWordWheelDialog(),
                _wordWheel.MarkUnseen
            ),
            new("WordWheelBox", IsBoxLeft, () => OpenBox().DoNotAwait(Log<WordWheelUIManager>.Instance)),
        ];

    /// <summary>
    /// The type doubles as the end of the text key, so a new type needs its own casual_game_ text
    /// as well as a place in this check.
    /// </summary>
    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type is EndingSoon or FreePuzzle or FreeBonusPuzzle
            ? new()
            {
                Info = new(LocMain.Text("word_wheel_title"), LocMain.Text($"casual_game_{identifier.Type}")),
                CtaText = LocMain.Text("event_play"),
                SmallIcon = "pictures/modes/word_wheel",
                Action = _ => FollowNotice().DoNotAwait(Log<WordWheelUIManager>.Instance),
            }
            : null;

    public void OnEvent(WordWheelChangedEvent eventData)
    {
        // One finished wheel or a single move in the current one is enough; who has done neither
        // gets no reminders.
        var hasBegun = _wordWheel.NumComplete > 0 || _wordWheel.FirstPlayable is { Moves.Count: > 0 };
        var next = _wordWheel.SecondsUntilUnlock is > 0 and var seconds ? TimeUtils.ServerUnix() + seconds : 0;
        // Reaching the goal swaps the free reminder for the bonus one. With a goal of 7, the
        // seventh wheel sends 0 for FreePuzzle and EndingSoon, which cancels both.
        var isBonus = _wordWheel.NumComplete >= _wordWheel.GoalValue;
        Remind(FreePuzzle, hasBegun && !isBonus ? next : 0);
        Remind(FreeBonusPuzzle, hasBegun && isBonus ? next : 0);
        Remind(
            EndingSoon,
            hasBegun && !isBonus ? _wordWheel.EventEndsAt - HoursBeforeEnd * TimeUtils.HourInSeconds : 0
        );
    }

    /// <summary>A log-out has cancelled all.</summary>
    public void OnEvent(RescheduleLocalNotificationsEvent eventData)
    {
        // Without this, Remind would find the same times on record and return before scheduling
        // them again.
        _reminders.Clear();
        OnEvent(WordWheelChangedEvent.Instance);
    }

    /// <summary>The player may have left before it opened, and the wheels may be gone since.</summary>
    private async Task<bool> IsBoxLeft()
    {
        // The box is looked up only after both have completed. A box that the rewards manager
        // already has on its way is not offered.
        await Task.WhenAll(WhenInitialized, _wordWheel.WhenEventsKnown);
        return FindBox() is { Id: var box } && !_rewards.IsOnItsWay(box);
    }

    private async Task FollowNotice()
    {
        await _navigation.WhenNotNavigating;
        await _navigation.NavigateToAsync(NavigationRoute.Events);
        // The event may be over by then.
        if (_wordWheel.ShouldShowEventCard)
            await ShowWordWheelDialog(isEndOfPuzzle: false);
    }

    protected override void InitializeInternal()
    {
        Events.Add<WordWheelChangedEvent>(this);
        Events.Add<RescheduleLocalNotificationsEvent>(this);
    }

    /// <param name="time">0 for never.</param>
    private void Remind(string type, long time)
    {
        // The clocks of both sides differ by a second now and then.
        if (Math.Abs(_reminders.GetValueOrDefault(type) - time) < TimeUtils.MinuteInSeconds)
            return;
        // A time 30 seconds off the recorded one never gets here. A change to 0 does: it cancels
        // the old notification and schedules nothing, as 0 is not in the future.
        _reminders[type] = time;
        _notifications.CancelLocalNotificationsByType(LocalNotificationFeature.CasualGame, type);
        // A moment already past is recorded but not scheduled, for instance when the player begins
        // within the last six hours.
        if (time > TimeUtils.ServerUnix())
            _notifications.ScheduleLocalNotification(new(new(LocalNotificationFeature.CasualGame, type), time));
    }
}
