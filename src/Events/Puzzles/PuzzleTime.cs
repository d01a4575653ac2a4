/*
 * Writes a number of seconds as a clock and picks the pattern by the whole length: 599 gives 9:59,
 * 600 gives 10:00 and 3600 gives 01:00:00.
 */
using System.Globalization;

namespace Lexaloo.Events;

internal static class PuzzleTime
{
    /// <returns>As 3:07, 12:05 or 01:05:09.</returns>
    public static string Format(long seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        return time.ToString(
            time.TotalHours >= 1 ? @"hh\:mm\:ss"
                : time.TotalMinutes >= 10 ? @"mm\:ss"
                : @"m\:ss",
            CultureInfo.InvariantCulture
        );
    }
}
