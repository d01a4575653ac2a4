namespace Lexaloo.Solo;

/// <summary>Stars and tickets on their way over a screen.</summary>
internal static class Flights
{
    private const float Duration = 0.7f;
    private const float Delay = 0.12f;

    /// <summary>Ends when all are there, or at once where something is missing.</summary>
    /// <param name="things">They lie above all else, and are hidden until they fly.</param>
    public static async Task Fly(IReadOnlyList<Box?> things, Placement? from, Placement? to, int count)
    {
        count = Math.Min(count, things.Count);
        if (count == 0 || from.OrNull() is not { } start || to.OrNull() is not { } target)
            return;
        AnimationUtils.TranslateToTarget([.. things.Take(count)], target, Duration, Delay, start);
        await TaskUtil.Delay(TimeSpan.FromSeconds(Duration + (count - 1) * Delay));
    }
}
