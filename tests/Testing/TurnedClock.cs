namespace Lexaloo.Tests;

/// <summary>Shows another time, and goes as fast.</summary>
public class TurnedClock(TimeProvider clock, TimeSpan by = default) : TimeProvider
{
    private TimeSpan _by = by;
    private long _slept;

    public override long TimestampFrequency => clock.TimestampFrequency;

    public override DateTimeOffset GetUtcNow() => clock.GetUtcNow() + _by;

    public override long GetTimestamp() => clock.GetTimestamp() + _slept;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        clock.CreateTimer(callback, state, dueTime, period);

    /// <summary>Somebody sets it.</summary>
    public void Jump(TimeSpan by) => _by += by;

    /// <summary>As in a machine's sleep, in which its timers stand still.</summary>
    public void Sleep(TimeSpan time)
    {
        _by += time;
        _slept += (long)(time.TotalSeconds * TimestampFrequency);
    }
}
