namespace Lexaloo.Tests;

/// <summary>Nobody holds the screens that have closed, or they would hear what happens and do something about it.</summary>
internal sealed class GoneForGood : IPromise
{
    /// <summary>It takes a moment, and shows only after a while.</summary>
    private const int StepsBetweenLooks = 500;

    /// <summary>Of some the last ones are known until the next come.</summary>
    private const int Many = 10;

    private int _steps;

    public int Patience => 0;

    public string? FindBreach() =>
        ++_steps % StepsBetweenLooks != 0
            ? null
            : Held.FindGone()
                .CountBy(static way => $"{way}")
                .Where(static way => way.Value >= Many)
                .Select(static way => $"{way.Value} times {way.Key}")
                .FirstOrDefault();
}
