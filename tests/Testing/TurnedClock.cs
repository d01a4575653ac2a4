namespace Lexaloo.Tests;

/// <summary>Shows another time, and goes as fast.</summary>
public class TurnedClock(TimeProvider clock, TimeSpan by = default) : TimeProvider
{
    private TimeSpan _by = by;

    public override long TimestampFrequency => clock.TimestampFrequency;

    public override DateTimeOffset GetUtcNow() => clock.GetUtcNow() + _by;

    public override long GetTimestamp() => clock.GetTimestamp();

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        clock.CreateTimer(callback, state, dueTime, period);

    public void Jump(TimeSpan by) => _by += by;
}
