using Brisko.Core.ErrorHandling;
using Brisko.Singleton;

namespace Brisko.Core.Util;

/// <summary>
/// The kit's clock, and conversions between dates and Unix time. Dates are UTC; one of another kind counts as local.
/// </summary>
public static class TimeUtil
{
    public static readonly DateTime Epoch = DateTime.UnixEpoch;

    private static readonly Lock StartTimeLock = new();
    private static readonly ProcessWide<DateTime?> StartTime = new(() => null);
    private static readonly ProcessWide<TimeProvider> ProcessClock = new(() => TimeProvider.System);

    /// <summary>
    /// Tells the time to everything that isn't handed a clock of its own. Its timestamps and timers say how long something
    /// takes, its dates what the device shows, which somebody may set.
    /// </summary>
    public static TimeProvider Clock
    {
        get => ProcessClock.Value;
        set => ProcessClock.Value = value;
    }

    /// <summary>Seconds since this was first read. Follows changes of the device's clock.</summary>
    public static float CurrentTime
    {
        get
        {
            lock (StartTimeLock)
            {
                var now = CurrentDateTime();
                var start = StartTime.Value ??= now;
                return (float)(now - start).TotalSeconds;
            }
        }
    }

    public static DateTime CurrentDateTime() => Clock.GetUtcNow().UtcDateTime;

    /// <summary>Whole seconds of Unix time.</summary>
    public static long CurrentTimestamp() => DateTimeToTimestamp(CurrentDateTime());

    public static double CurrentTimestampDouble() => DateTimeToTimestampDouble(CurrentDateTime());

    public static long CurrentTimeStampInMilliseconds() => DateTimeToMillisecondsTimeStampAsLong(CurrentDateTime());

    public static double DateTimeToTimestampDouble(DateTime date) => SinceEpoch(date).TotalSeconds;

    /// <summary>Whole seconds, rounded towards the epoch.</summary>
    public static long DateTimeToTimestamp(DateTime date) => SinceEpoch(date).Ticks / TimeSpan.TicksPerSecond;

    public static double DateTimeToMillisecondsTimestamp(DateTime date) => SinceEpoch(date).TotalMilliseconds;

    /// <summary>Whole milliseconds, rounded towards the epoch.</summary>
    public static long DateTimeToMillisecondsTimeStampAsLong(DateTime date) =>
        SinceEpoch(date).Ticks / TimeSpan.TicksPerMillisecond;

    public static DateTime TimestampToDateTime(long timestamp) => TimestampToDateTime((double)timestamp);

    public static DateTime TimestampToDateTime(double timestampInSeconds) =>
        MillisecondsTimestampToDateTime(timestampInSeconds * 1000);

    /// <summary>A time that no date can hold is logged and becomes the first or the last date.</summary>
    public static DateTime MillisecondsTimestampToDateTime(double timestamp)
    {
        if (double.IsNaN(timestamp))
            throw new ArgumentException("A timestamp must be a number.", nameof(timestamp));

        var milliseconds = Math.Round(timestamp, MidpointRounding.AwayFromZero);
        if (
            !Preconditions.False(
                milliseconds < (DateTime.MinValue - Epoch).Ticks / TimeSpan.TicksPerMillisecond,
                "timestamp min ms"
            )
        )
            return DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc);
        if (
            !Preconditions.False(
                milliseconds > (DateTime.MaxValue - Epoch).Ticks / TimeSpan.TicksPerMillisecond,
                milliseconds >= TimeSpan.MaxValue.Ticks / TimeSpan.TicksPerMillisecond
                    ? "timestamp max ms"
                    : "timestamp max ticks"
            )
        )
            return DateTime.SpecifyKind(DateTime.MaxValue, DateTimeKind.Utc);
        return Epoch.AddTicks((long)milliseconds * TimeSpan.TicksPerMillisecond);
    }

    private static TimeSpan SinceEpoch(DateTime date) => date.ToUniversalTime() - Epoch;
}
