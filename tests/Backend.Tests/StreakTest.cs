using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class StreakTest
{
    private static readonly DateTimeOffset Now = new(2026, 3, 10, 12, 0, 0, TimeSpan.Zero);

    /// <summary>The hours before now at which each has moved; days begin at 07:00 UTC.</summary>
    public static TheoryData<double[], double[], int, double?> Moves =>
        new()
        {
            { [1], [], 0, null },
            { [1], [2], 1, 43 },
            { [1, 20], [2, 28], 2, 43 },
            { [1, 20, 70], [28, 70], 1, 19 },
            { [6], [4], 0, null },
            { [50], [50], 0, null },
        };

    [Theory]
    [MemberData(nameof(Moves))]
    public void Days_count_on_which_both_have_moved(double[] ones, double[] others, int days, double? hoursLeft)
    {
        long? deadline = hoursLeft is { } hours ? Now.AddHours(hours).ToUnixTimeSeconds() : null;
        Assert.Equal((days, deadline), Streak.Of(Now, day => HasMoved(ones, day) && HasMoved(others, day)));
    }

    private static bool HasMoved(double[] hoursAgo, DateTimeOffset day) =>
        Array.Exists(hoursAgo, hours => GameDay.Of(Now.AddHours(-hours)) == day);
}
