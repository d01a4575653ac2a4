namespace Lexaloo.Tests;

/// <summary>
/// The machine's clock, for as long as a game is open. What still waits for it then would keep the whole game in memory
/// until its time has come.
/// </summary>
internal sealed class GameTime(TimeProvider machine) : TurnedClock(machine)
{
    private readonly Lock _lock = new();
    private readonly List<WeakReference<ITimer>> _timers = [];

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = base.CreateTimer(callback, state, dueTime, period);
        lock (_lock)
            _timers.Add(new(timer));
        return timer;
    }

    public void End()
    {
        lock (_lock)
        {
            foreach (var one in _timers)
                if (one.TryGetTarget(out var timer))
                    timer.Dispose();
            _timers.Clear();
        }
    }
}
