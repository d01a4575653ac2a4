/*
 * Plans local notifications that carry the word of each coming day, and opens the dictionary at
 * today's word when one is tapped. ScheduleLocalNotifs cancels what was planned and calls
 * AnnounceNextWords, which asks the experiment for the days and hours and looks up each word with
 * GetWotdForDate. FollowSwitches runs this only if the conditions have changed since the last
 * announcement, which _areRemindersOn remembers.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using static Lexaloo.Game.LocalNotificationType;

namespace Lexaloo.Game;

// Announces the words of the coming days, at an hour of the player's own time.
public sealed partial class WotdManager : ILocalNotificationProvider, IEventSubscriber<SettingsUpdatedEvent>
{
    private const int UsualHour = 17;

    private readonly SettingsManager _settings;
    private readonly ExvoManager _experiments;
    private readonly LocalNotificationManager _reminders;
    private readonly DeepLinkManager _links;
    /// <summary>
    /// What IsWotdLocalNotifEnabled said when AnnounceNextWords last ran. FollowSwitches compares
    /// the two to notice a change of setting, language or takeover.
    /// </summary>
    private bool _areRemindersOn;

    /// <summary>Nobody is sent to a word in whose place he finds news.</summary>
    private bool IsWotdLocalNotifEnabled =>
        LocUtils.IsEnglishLocale()
        && _settings.SettingCurrentlyEnabled(SettingsListItem.WordOfTheDayNotifs)
        && _takeover()?.IsWotdTakeoverActive != true;

    public void OnEvent(SettingsUpdatedEvent eventData) => FollowSwitches();

    /// <summary>Who looks at the game sees the word above the games.</summary>
    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type == WOTDNotificationType.TodaysWord
            ? new()
            {
                Info = new(LocMain.Text("wotd_title"), null),
                DisableInlineNotif = true,
                Action = _ =>
                    _links
                        .HandleParameters(
                            new()
                            {
                                LxAction = DeepLinkAction.Navigate,
                                LxScreen = DeepLinkScreen.Dictionary.GetEnumStringValue(),
                                LxWord = WordOfTheDay,
                                LxWaitForOptimizations = true,
                            }
                        )
                        .DoNotAwait(Log<WotdManager>.Instance),
            }
            : null;

    /// <summary>Anew. Who is in the game now finds today's word there.</summary>
    private void ScheduleLocalNotifs()
    {
        // Must come first: AnnounceNextWords only adds, and returns early when reminders are off,
        // so this call alone takes the old ones away.
        _reminders.CancelLocalNotificationsByType(LocalNotificationFeature.WOTD, WOTDNotificationType.TodaysWord);
        AnnounceNextWords();
    }

    private void FollowSwitches()
    {
        if (_areRemindersOn != IsWotdLocalNotifEnabled)
            ScheduleLocalNotifs();
    }

    private void AnnounceNextWords()
    {
        // Noted before the early return, so that FollowSwitches sees the present state even if
        // nothing gets planned.
        _areRemindersOn = IsWotdLocalNotifEnabled;
        if (!_areRemindersOn || _experiments.GetOptimization(ExvoOptimizations.WOTDLocalNotif) is not { } rules)
            return;
        // The numbers count days from today: 0 is today, 1 tomorrow. Without the variable nothing
        // is planned.
        foreach (var date in (rules.GetJSONVariable<int[]>("alert_days") ?? []).Select(day => Now.Date.AddDays(day)))
        {
            // A day that has no word is passed over, and the later ones still get theirs.
            if (GetWotdForDate(date) is not { Word.Length: > 0 } word)
                continue;
            var time = date + HourOf(word, rules);
            // The offset is that of the day itself, not of now, so the hour stays right across a
            // change to summer time. At two hours ahead of UTC, 17:00 becomes 15:00 UTC.
            var due = new DateTimeOffset(time, TimeUtil.Clock.LocalTimeZone.GetUtcOffset(time)).ToUnixTimeSeconds();
            // Leaves out hours that have gone by: at 18:00, today's reminder for 17:00 is not
            // planned.
            if (due >= TimeUtils.ServerUnix())
                _reminders.ScheduleLocalNotification(
                    new(
                        new(LocalNotificationFeature.WOTD, WOTDNotificationType.TodaysWord, KeyOf(date)),
                        due,
                        Text: new(null, LocMain.Text("wordoftheday_local_notif_default_message", word.Word))
                    )
                );
        }
    }

    /// <summary>
    /// The experiment's hour wins if it says so, else the word's own. Hour and minute fall back
    /// separately: 24 and 30 give 17:30, 8 and 75 give 8:00.
    /// </summary>
    private static TimeSpan HourOf(WotdModel word, ExvoResult rules) =>
        rules.IsOn("should_override_configs")
            ? new(
                rules.GetOrDefaultVariable("alert_hour_override", UsualHour),
                rules.GetOrDefaultVariable("alert_minute_override", 0),
                0
            )
            : new(word.Hour is >= 0 and < 24 ? word.Hour : UsualHour, word.Min is >= 0 and < 60 ? word.Min : 0, 0);
}
