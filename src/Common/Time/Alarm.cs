using Brisko.Schedulers;

namespace Lexaloo.Common.Time;

/// <summary>Does one thing later. Set again before that, it does the new one only.</summary>
public sealed class Alarm(Scheduler scheduler) : IDisposable
{
    private ScheduledAction? _next;
    private EventHandler<EventArgs?>? _handleClockSet;

    /// <summary>On the scheduler's clock; none while nothing is to be done.</summary>
    public TimeSpan? Time => _next?.Time;

    /// <summary>
    /// After a while, in which the window may be minimized, the device may sleep and somebody may set its clock.
    /// </summary>
    public void Set(TimeSpan wait, Action action)
    {
        Cancel();
        Schedule(wait, action);
    }

    /// <summary>
    /// When it is so late by the server's clock, however that is set meanwhile. A time that has passed comes a moment later,
    /// so that nobody who sets the alarm anew for one each time it rings holds up the game.
    /// </summary>
    public void SetFor(long serverUnixMS, Action action)
    {
        Cancel();
        _handleClockSet = HandleClockSet;
        TimeUtils.ClientServerOffsetMS.Changed += _handleClockSet;
        // No time span holds what never comes.
        var wait = Math.Clamp(TimeUtils.MillisUntil(serverUnixMS), 1, TimeUtils.YearInMillis);
        Schedule(TimeSpan.FromMilliseconds(wait), LookAgain);

        void LookAgain()
        {
            if (TimeUtils.MillisUntil(serverUnixMS) == 0)
                action();
            else
                SetFor(serverUnixMS, action);
        }

        // Others hear of a set clock too, and whoever did so first may have cancelled this alarm or set it anew.
        void HandleClockSet(object? sender, EventArgs? e)
        {
            if (_handleClockSet == HandleClockSet)
                SetFor(serverUnixMS, action);
        }
    }

    public void Dispose() => Cancel();

    public void Cancel()
    {
        if (_next is { } next)
            scheduler.Cancel(next);
        TimeUtils.ClientServerOffsetMS.Changed -= _handleClockSet;
        (_next, _handleClockSet) = (null, null);
    }

    private void Schedule(TimeSpan wait, Action action)
    {
        var next = new ScheduledAction(scheduler.Elapsed + wait, () =>
        {
            Cancel();
            action();
        });
        _next = next;
        scheduler.Schedule(next);
    }
}
