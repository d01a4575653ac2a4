using Brisko.Core.Util;

namespace Lexaloo.Common.Time;

public static partial class TimeUtils
{
    private static DateTime DeviceDateTime => TimeUtil.Clock.GetLocalNow().DateTime;

    public static bool SameCalendarDay(DateTime aDate, DateTime bDate) => aDate.Date == bDate.Date;

    /// <summary>Whether the UTC date is on the server's current day.</summary>
    public static bool IsToday(DateTime dateTime) => SameCalendarDay(ServerDateTime(), dateTime);

    public static int GetCalendarDay() => ServerDateTime().Day;

    public static int GetDaysInMonth()
    {
        var now = ServerDateTime();
        return DateTime.DaysInMonth(now.Year, now.Month);
    }

    /// <param name="localTime">Whether it is by the device's clock; else by the server's.</param>
    public static bool IsMorning(bool localTime) => HourOfDay(localTime) < 12;

    public static bool IsAfternoon(bool localTime) => HourOfDay(localTime) is >= 12 and < 17;

    public static bool IsEvening(bool localTime) => HourOfDay(localTime) >= 17;

    /// <summary>When the device's current day began, in milliseconds of Unix time.</summary>
    public static long DeviceTimeMidnight()
    {
        var midnight = DeviceDateTime.Date;
        return new DateTimeOffset(
            midnight,
            TimeUtil.Clock.LocalTimeZone.GetUtcOffset(midnight)
        ).ToUnixTimeMilliseconds();
    }

    public static DateTime MidnightNextDay(DateTime dateTime) =>
        DateTime.SpecifyKind(dateTime.Date.AddDays(1), DateTimeKind.Unspecified);

    private static int HourOfDay(bool localTime) => (localTime ? DeviceDateTime : ServerDateTime()).Hour;
}
