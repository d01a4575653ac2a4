using Lexaloo.Common.Time;

namespace Lexaloo.Events;

// An hour before the end, each race is remembered once.
public sealed partial class DoziRodoUIManager : IEventSubscriber<RescheduleLocalNotificationsEvent>
{
    private const string Expiring = "expiring";

    private long _remindedOf;

    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type == Expiring
            ? new()
            {
                Info = new(LocMain.Text("race_name"), LocMain.Text("race_reminder")),
                CtaText = LocMain.Text("event_play"),
                SmallIcon = "pictures/events/race/flag",
                Action = _ => OpenFromReminder(),
            }
            : null;

    /// <summary>The player wants notices again.</summary>
    public void OnEvent(RescheduleLocalNotificationsEvent eventData)
    {
        _remindedOf = 0;
        Remind();
    }

    /// <summary>The races may be over by then.</summary>
    private void OpenFromReminder()
    {
        if (_race.IsChallengeActive)
            OpenRace("deeplink");
        else
            ShowEventEnded();
    }

    private void Remind()
    {
        var race = _race.CurrentRaceStatus == RaceStatus.InProgress ? _race.CurrentLeaderboard!.Id : 0;
        if (!IsInitialized.Value || race == _remindedOf)
            return;
        _remindedOf = race;
        _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.DoziRodo, Expiring);
        var time = _race.EventEndsAt - TimeUtils.HourInSeconds;
        if (race > 0 && time > TimeUtils.ServerUnix())
            _reminders.ScheduleLocalNotification(
                new(new(LocalNotificationFeature.DoziRodo, Expiring, $"{race}"), time)
            );
    }
}
