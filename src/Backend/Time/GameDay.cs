namespace Lexaloo.Backend;

/// <summary>The game's days begin at 07:00 UTC, its weeks on Monday at that hour.</summary>
public static class GameDay
{
    private static readonly TimeSpan Start = TimeSpan.FromHours(7);

    public static DateTimeOffset Of(DateTimeOffset time) =>
        new DateTimeOffset((time.ToUniversalTime() - Start).Date, TimeSpan.Zero) + Start;

    /// <returns>The beginning of the day with this date.</returns>
    public static DateTimeOffset Of(DateOnly date) => new DateTimeOffset(date, default, TimeSpan.Zero) + Start;

    public static DateTimeOffset WeekOf(DateTimeOffset time)
    {
        var day = Of(time);
        return day.AddDays(-(((int)day.DayOfWeek + 6) % 7));
    }
}
