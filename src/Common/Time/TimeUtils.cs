using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Brisko.Singleton;

namespace Lexaloo.Common.Time;

/// <summary>
/// The clock of the game back end, which decides what has begun, expired or renewed. It is the device's clock less an
/// offset that the dates of the back end's answers tell.
/// </summary>
/// <remarks>Dates of no kind count as local, and Unix times are rounded towards the epoch.</remarks>
public static partial class TimeUtils
{
    public const int MinuteInSeconds = 60;
    public const int HourInSeconds = 60 * MinuteInSeconds;
    public const int DayInSeconds = 24 * HourInSeconds;
    public const int WeekInSeconds = 7 * DayInSeconds;

    public const int SecondInMillis = 1000;
    public const int MinuteInMillis = MinuteInSeconds * SecondInMillis;
    public const int HourInMillis = HourInSeconds * SecondInMillis;
    public const int DayInMillis = DayInSeconds * SecondInMillis;
    public const int WeekInMillis = WeekInSeconds * SecondInMillis;
    public const long YearInMillis = 365L * DayInMillis;

    public const int MinutesInHour = 60;
    public const int HoursInDay = 24;
    public const int DaysInWeek = 7;
    public const float MillisInSeconds = 0.001f;

    public static readonly DateTime Epoch = TimeUtil.Epoch;

    private static readonly LoggerBase Log = LoggerFactory.Instance.ForType(typeof(TimeUtils));
    private static readonly ProcessWide<Observable<long>> Offset = new(() => new Observable<long>(0));
    private static readonly ProcessWide<bool> WantsServerDate = new(() => true);
    private static readonly ProcessWide<int> Wishes = new(() => 0);
    private static readonly ProcessWide<long?> DeviceStart = new(() => null);

    /// <summary>
    /// How many milliseconds the device's clock is ahead; 0 until the first answer. It tells of a change whenever the
    /// server's clock doesn't only go on, and whoever waits for a moment of it looks again.
    /// </summary>
    public static IReadOnlyObservable<long> ClientServerOffsetMS => Offset.Value;

    /// <summary>Whether the date of the next answer is wanted: from the start, and again after a pause of the app.</summary>
    public static bool ShouldRevalidateClientServerOffset
    {
        get => WantsServerDate.Value;
        set
        {
            WantsServerDate.Value = value;
            if (value)
                Wishes.Value++;
        }
    }

    /// <summary>
    /// Grows with each wish for a date. What was asked before the last one may be answered after a night's sleep, with the
    /// date of the evening.
    /// </summary>
    public static int OffsetWishes => Wishes.Value;

    /// <summary>Once a frame: somebody may have set the device's clock.</summary>
    public static void FollowDevice()
    {
        var start = DateTimeToTimestampMS(ClientDateTime()) - (long)TimeUtil.Clock.GetElapsedTime(0).TotalMilliseconds;
        var before = DeviceStart.Value ??= start;
        if (Math.Abs(start - before) < SecondInMillis)
            return;
        DeviceStart.Value = start;
        ShouldRevalidateClientServerOffset = true;
        Offset.Value.RaiseChanged();
    }

    public static DateTime ClientDateTime() => TimeUtil.CurrentDateTime();

    public static long ClientUnix() => TimeUtil.DateTimeToTimestamp(ClientDateTime());

    public static DateTime ServerDateTime() => ClientDateTime().AddMilliseconds(-Offset.Value.Value);

    public static long ServerUnix() => TimeUtil.DateTimeToTimestamp(ServerDateTime());

    public static long ServerUnixMS() => DateTimeToTimestampMS(ServerDateTime());

    /// <summary>Sets the server's clock by the date of an answer that has just come.</summary>
    public static void ProcessServerDate(DateTime date)
    {
        Offset.Value.Value = DateTimeToTimestampMS(ClientDateTime()) - DateTimeToTimestampMS(date);
        ShouldRevalidateClientServerOffset = false;
    }

    public static long DateTimeToTimestampMS(DateTime date) => TimeUtil.DateTimeToMillisecondsTimeStampAsLong(date);

    /// <summary>
    /// Whether something was longer ago than it counts. What lies further ahead than that was noted by a clock that has been
    /// put right since, and counts no more either.
    /// </summary>
    /// <remarks>All three in the same unit.</remarks>
    public static bool IsLongAgo(long time, long life, long now) => Math.Abs(now - time) > life;

    /// <returns>0 for a time that has passed.</returns>
    public static long MillisUntil(long targetTimestampMillis) => Math.Max(targetTimestampMillis - ServerUnixMS(), 0);
}
