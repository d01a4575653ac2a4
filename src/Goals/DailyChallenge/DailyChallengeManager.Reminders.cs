/*
 * Plans the local reminders of the daily challenge. ScheduleLocalNotifs rebuilds the whole set and
 * reads the player's setting into _areRemindersOn. ScheduleTodayLocalNotif replaces only today's
 * and relies on that value, so it can also run alone after a word has been counted.
 */
using Lexaloo.Common.Time;
using static Lexaloo.Game.LocalNotificationType.DailyChallengeNotificationType;

namespace Lexaloo.Goals;

// One reminder for today, some hours before the boards go, and one for each of the days after it.
public sealed partial class DailyChallengeManager
{
    private const int LocalNotifTimeBeforeExpiryMinutesDefault = 360;
    private const int LocalNotifAlertNumDays = 7;
    private const string TodayNotificationContentIdentifier = "0";

    private bool _areRemindersOn;

    /// <summary>The player has begun.</summary>
    private bool ShouldScheduleFinishNotif => Setting("local_notif_enabled") && Points > 0;

    /// <summary>
    /// With 36000 seconds left and 360 minutes, this is 36000 - 21600 = 14400 seconds from now;
    /// with less than six hours left it lies in the past.
    /// </summary>
    private long TodayAlert => TimeUtils.ServerUnix() + TimeLeft - MinutesBeforeEnd * 60;

    /// <summary>
    /// A missing variable reads as -1 and, like 0 or less, gives the default.
    /// </summary>
    private int MinutesBeforeEnd =>
        Optimization?.GetOrDefaultVariable("local_notif_time_before_expiry_minutes", -1) is > 0 and var minutes
            ? minutes
            : LocalNotifTimeBeforeExpiryMinutesDefault;

    public void OnEvent(SettingsUpdatedEvent eventData)
    {
        // Compares with the value last scheduled by, so an update that leaves this setting alone
        // rebuilds nothing.
        if (_areRemindersOn != _settings.SettingCurrentlyEnabled(SettingsListItem.DailyChallengeNotifs))
            ScheduleLocalNotifs();
    }

    /// <summary>Anew, for today and the days to come, all at the same hour.</summary>
    private void ScheduleLocalNotifs()
    {
        _areRemindersOn = _settings.SettingCurrentlyEnabled(SettingsListItem.DailyChallengeNotifs);
        // Runs even when reminders are off, which clears those already planned. Finish is used
        // only for today and is cancelled in the next call.
        _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.DailyChallenge, Reset);
        ScheduleTodayLocalNotif();
        if (!_areRemindersOn || CurrentChallenge is null)
            return;
        for (var day = 1; day < LocalNotifAlertNumDays; day++)
            Schedule(Reset, $"{day}", TodayAlert + day * TimeUtils.DayInSeconds);
    }

    private void ScheduleTodayLocalNotif()
    {
        // Both types go, since today's reminder turns from Reset to Finish once there are points,
        // and the earlier one would otherwise stay beside it.
        _reminders.CancelLocalNotification(Identifier(Finish, TodayNotificationContentIdentifier));
        _reminders.CancelLocalNotification(Identifier(Reset, TodayNotificationContentIdentifier));
        if (
            _areRemindersOn
            && CurrentChallenge is not null
            && !IsChallengeComplete
            && !HasPlayedAll
            && TodayAlert >= TimeUtils.ServerUnix()
        )
            Schedule(ShouldScheduleFinishNotif ? Finish : Reset, TodayNotificationContentIdentifier, TodayAlert);
    }

    private void Schedule(string type, string day, long time)
    {
        _reminders.ScheduleLocalNotification(new(Identifier(type, day), time));
        DailyChallengeTaxonomy.TrackLocalNotifScheduled(type == Finish, time);
    }

    private static LocalNotificationIdentifier Identifier(string type, string day) =>
        new(LocalNotificationFeature.DailyChallenge, type, day);
}
