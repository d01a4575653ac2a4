/*
 * Simulates time for code that takes a TimeProvider. Armed timers sit in a shared list with the
 * moment they are due; Advance repeatedly picks the earliest, moves the clock there and calls back
 * on the advancing thread. Timers that a callback starts can therefore fire within the same
 * Advance.
 */
namespace Brisko.Core.Util;

/// <summary>A clock that stands still until somebody advances it; timers fire inside <see cref="Advance"/>.</summary>
public sealed class ManualTime : TimeProvider
{
    private readonly Lock _timersLock = new();
    private readonly List<Timer> _timers = [];
    private DateTimeOffset _now = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => _now;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => _now.Ticks;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timer.Change(dueTime, period);
        return timer;
    }

    /// <summary>Moves on, stopping at every timer that is due on the way.</summary>
    public void Advance(TimeSpan time)
    {
        // With a timer due at once and then every 100 ms, advancing by 250 ms fires it at 0, 100
        // and 200, then leaves the clock at 250.
        var end = _now + time;
        while (NextDue(end) is { } timer)
        {
            _now = timer.Due > _now ? timer.Due : _now;
            timer.Fire();
        }
        _now = end;
    }

    private Timer? NextDue(DateTimeOffset end)
    {
        lock (_timersLock)
            return _timers.Where(timer => timer.Due <= end).MinBy(timer => timer.Due);
    }

    private sealed class Timer(ManualTime time, Action callback) : ITimer
    {
        private TimeSpan _period;

        public DateTimeOffset Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            _period = period;
            lock (time._timersLock)
            {
                time._timers.Remove(this);
                // A negative due time, such as the infinite timeout, keeps the timer off the list;
                // Dispose relies on this.
                if (dueTime < TimeSpan.Zero)
                    return true;
                Due = time._now + dueTime;
                time._timers.Add(this);
            }
            return true;
        }

        public void Fire()
        {
            // Re-arms before the callback, so the callback can still change or dispose the timer.
            // A zero period means once: used as the due time, it would keep the timer due and
            // Advance would never end.
            Change(_period > TimeSpan.Zero ? _period : Timeout.InfiniteTimeSpan, _period);
            callback();
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
