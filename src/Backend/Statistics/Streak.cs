namespace Lexaloo.Backend;

/// <summary>Days in a row on which both of two players have moved against each other.</summary>
internal static class Streak
{
    /// <param name="counts">Whether both have moved on one of the game's days.</param>
    /// <returns>How many days, and when the streak ends unless both move again; none without a streak.</returns>
    public static (int Days, long? Deadline) Of(DateTimeOffset now, Predicate<DateTimeOffset> counts)
    {
        var today = GameDay.Of(now);
        // Today still has time.
        var last = counts(today) ? today : today.AddDays(-1);
        var count = 0;
        while (counts(last.AddDays(-count)))
            count++;
        return (count, count == 0 ? null : last.AddDays(2).ToUnixTimeSeconds());
    }
}
