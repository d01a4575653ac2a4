namespace Lexaloo.Backend;

/// <summary>Days in a row on which both of two players have moved against each other.</summary>
internal static class Streak
{
    /// <returns>How many days, and when the streak ends unless both move again; none without a streak.</returns>
    public static (int Days, long? Deadline) Of(
        DateTimeOffset now,
        IEnumerable<PlayerRecord.Play> ones,
        IEnumerable<PlayerRecord.Play> others
    )
    {
        var days = DaysOf(ones);
        days.IntersectWith(DaysOf(others));
        var today = GameDay.Of(now);
        // Today still has time.
        var last = days.Contains(today) ? today : today.AddDays(-1);
        var count = 0;
        while (days.Contains(last.AddDays(-count)))
            count++;
        return (count, count == 0 ? null : last.AddDays(2).ToUnixTimeSeconds());
    }

    private static HashSet<DateTimeOffset> DaysOf(IEnumerable<PlayerRecord.Play> plays) =>
        [.. plays.Select(play => GameDay.Of(DateTimeOffset.FromUnixTimeSeconds(play.Time)))];
}
