/*
 * Counts what players do with the monthly login calendar. The public methods choose event, day and
 * reward, and most pass through Track, which adds the active calendar and its number of days.
 * These are read from the month's manager at the moment of the call, so it matters whether a call
 * comes before or after progress changes.
 */
namespace Lexaloo.Goals;

/// <summary>What is counted of the month's calendar.</summary>
public static class DailyLoginBonusV1Taxonomy
{
    private static DailyLoginBonusManagerV1 Month => ModelRoot.Instance!.DailyLoginBonusManagerV1;

    private static string TotalDays => $"{Month.CalendarDays.Count}";

    public static void TrackViewed() => Track("viewed");

    public static void TrackScrolled() => Track("scrolled");

    /// <summary>
    /// The day counted is the one in turn, and the tapped day goes along as the value. With 4 days
    /// collected that is 5 while the next can be taken, and 4 once today's is.
    /// </summary>
    public static void TrackTappedNonCollectable(ProtoDailyLoginBonusCalendarDayV1 day) =>
        Track(
            "tapped_on_non_collectible",
            Month.LastCollectedDay + (Month.HasCollectedToday ? 0 : 1),
            day.IdReward,
            day.Day
        );

    public static void TrackCollectedClient(ProtoDailyLoginBonusCalendarDayV1 day)
    {
        Track("collected_client", day.Day, day.IdReward, 0);
        // With 28 official days in a calendar of 30, day 28 counts the milestone and day 30 the
        // whole bonus. If both numbers are equal, that day counts both.
        if (day.Day == Month.LastOfficialDay)
            Track("completed_final_milestone", day.Day, day.IdReward);
        if (day.Day == Month.CalendarDays.Count)
            Track("completed_all_bonus", day.Day, day.IdReward);
    }

    public static void TrackLocalReset(string? calendarBefore, int progressBefore)
    {
        // Sent directly, because the old calendar and its progress take the places where Track
        // puts the active one.
        Counters.Count(
            "daily_calendar",
            "user_data",
            "1",
            calendarBefore,
            $"{progressBefore}",
            Month.ActiveCalendarId,
            value: 0,
            attribute: Month.ActiveCalendarId
        );
        Track("created_new_calendar");
    }

    private static void Track(string what, int? day = null, string? reward = null, long? value = null) =>
        Counters.Count("daily_calendar", what, Month.ActiveCalendarId, TotalDays, $"{day}", reward, value);
}
