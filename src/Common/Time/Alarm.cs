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
        var next = new ScheduledAction(scheduler.Elapsed + wait, () =>
        {
            Cancel();
            action();
        });
        _next = next;
        scheduler.Schedule(next);
    }

    /// <summary>When it is so late by the server's clock, however that is set meanwhile.</summary>
    public void SetFor(long serverUnixMS, Action action)
    {
        var left = TimeUtils.MillisUntil(serverUnixMS);
        if (left == 0)
        {
            Cancel();
            action();
            return;
        }
        // No time span holds what never comes.
        Set(TimeSpan.FromMilliseconds(Math.Min(left, TimeUtils.YearInMillis)), LookAgain);
        _handleClockSet = (_, _) => LookAgain();
        TimeUtils.ClientServerOffsetMS.Changed += _handleClockSet;

        void LookAgain() => SetFor(serverUnixMS, action);
    }

    public void Dispose() => Cancel();

    public void Cancel()
    {
        if (_next is { } next)
            scheduler.Cancel(next);
        TimeUtils.ClientServerOffsetMS.Changed -= _handleClockSet;
        (_next, _handleClockSet) = (null, null);
    }
}
