namespace Lexaloo.Common.Time;

// The day of whoever offers videos begins at midnight in the Pacific time zone. The game's own days don't.
public static partial class TimeUtils
{
    public const int PstTimeZoneSubtractOffset = 8;
    public const string PacificStandardTimeTimeZoneId = "Pacific Standard Time";
    public const string PacificStandardTimeTimeZoneIdSecondary = "America/Los_Angeles";

    private static readonly Lazy<TimeZoneInfo> FoundPstTimeZone = new(FindPstTimeZone);

    public static TimeZoneInfo PstTimeZoneInfo => FoundPstTimeZone.Value;

    public static DateTime PstDateTime() => TimeZoneInfo.ConvertTimeFromUtc(ServerDateTime(), PstTimeZoneInfo);

    /// <summary>When the current day began there, in its own time.</summary>
    public static DateTime PstMidnight() => PstDateTime().Date;

    public static DateTime PstMidnightUtc() => PstDateTimeAsUtcDateTime(PstMidnight());

    public static long PstMidnightUtcMS() => DateTimeToTimestampMS(PstMidnightUtc());

    /// <summary>An hour that the clocks skip in spring counts in winter time, as does the one that they repeat in autumn.</summary>
    public static DateTime PstDateTimeAsUtcDateTime(DateTime pstTime) =>
        DateTime.SpecifyKind(pstTime - PstTimeZoneInfo.GetUtcOffset(pstTime), DateTimeKind.Utc);

    private static TimeZoneInfo FindPstTimeZone() =>
        TimeZoneInfo.TryFindSystemTimeZoneById(PacificStandardTimeTimeZoneId, out var zone)
        || TimeZoneInfo.TryFindSystemTimeZoneById(PacificStandardTimeTimeZoneIdSecondary, out zone)
            ? zone
            : TimeZoneInfo.CreateCustomTimeZone(
                "FallbackPacific",
                TimeSpan.FromHours(-PstTimeZoneSubtractOffset),
                "Fallback Pacific",
                "Fallback Pacific"
            );
}
