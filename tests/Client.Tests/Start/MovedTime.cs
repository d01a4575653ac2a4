namespace Lexaloo.Tests;

/// <summary>Runs like any clock, and jumps when a test says so.</summary>
public sealed class MovedTime(DateTimeOffset start) : TimeProvider
{
    private TimeSpan _ahead = start - System.GetUtcNow();

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + _ahead;

    public void Jump(TimeSpan by) => _ahead += by;
}
