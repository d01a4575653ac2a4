using System.Globalization;
using Brisko.Core.Util;

namespace Lexaloo.Common.Time;

public static partial class TimeUtils
{
    /// <summary>Single precision tells Unix times only to about two minutes.</summary>
    public static float SecondsFromEpochAsFloat(DateTime date) => DateTimeToTimestampMS(date) / (float)SecondInMillis;

    public static long SecondsFromEpoch(DateTime date) =>
        (long)Math.Round(DateTimeToTimestampMS(date) / (double)SecondInMillis);

    /// <summary>The seconds since a Unix time, by the device's clock.</summary>
    public static float TimeIntervalSinceDate(long anotherDateTime) => ClientUnix() - anotherDateTime;

    public static float TimeIntervalSinceDateMS(long anotherDateTimeMS) =>
        ClientUnix() * SecondInMillis - anotherDateTimeMS;

    /// <summary>The seconds between two Unix times in milliseconds.</summary>
    public static float TimeInterval(long date1, long date2) => (date1 - date2) / (float)SecondInMillis;

    public static bool HasNearbyTimestampInList(IEnumerable<long> timestampList, long timestamp, long threshold) =>
        timestampList.Any(other => Math.Abs(other - timestamp) < threshold);

    /// <param name="format">A pattern for time spans, as "hh\:mm".</param>
    public static string SecondsToTimeSpanString(long seconds, string format) =>
        TimeSpan.FromSeconds(seconds).ToString(format, CultureInfo.InvariantCulture);

    /// <summary>Reads a date as the device's language writes it, as milliseconds of Unix time.</summary>
    public static bool TryParseTimestampMS(string? timeString, out long value)
    {
        var isDate = DateTime.TryParse(timeString, CultureInfo.CurrentCulture, out var date);
        value = isDate ? DateTimeToTimestampMS(date) : 0;
        return isDate;
    }

    /// <summary>Reads a number, or else a date, as seconds of Unix time.</summary>
    public static bool TryParseTimestamp(string? timeString, out long value)
    {
        if (string.IsNullOrEmpty(timeString))
        {
            value = 0;
            return false;
        }
        if (StringUtil.TryParseInvariant(timeString, out value))
            return true;
        if (DateTime.TryParse(timeString, CultureInfo.InvariantCulture, out var date))
        {
            value = TimeUtil.DateTimeToTimestamp(date);
            return true;
        }
        Log.Error("Failed to parse string as timestamp: " + timeString);
        return false;
    }
}
