namespace Lexaloo.Tests;

/// <summary>The system's clock, which a test turns on when the game's frames pass faster than it.</summary>
public sealed class TurnedTime : TimeProvider
{
    private TimeSpan _ahead;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + _ahead;

    public void Skip(TimeSpan time) => _ahead += time;
}
