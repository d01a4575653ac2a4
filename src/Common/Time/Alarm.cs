using Brisko.Schedulers;

namespace Lexaloo.Common.Time;

/// <summary>Does one thing after a while. Set again before that, it does the new one only.</summary>
public sealed class Alarm(Scheduler scheduler) : IDisposable
{
    // The scheduler's clock may stand still while the device sleeps, so the device's own is looked at now and then.
    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(1);

    private ScheduledAction? _next;

    /// <summary>On the scheduler's clock, at the latest when it looks again; none while nothing is to be done.</summary>
    public TimeSpan? Time => _next?.Time;

    public void Set(TimeSpan wait, Action action)
    {
        Cancel();
        var (due, begin) = (scheduler.Elapsed + wait, TimeUtils.ClientDateTime());
        WaitOn();

        void WaitOn()
        {
            var look = scheduler.Elapsed + LongestWait;
            var next = new ScheduledAction(look < due ? look : due, Look);
            _next = next;
            scheduler.Schedule(next);
        }

        void Look()
        {
            _next = null;
            if (scheduler.Elapsed >= due || TimeUtils.ClientDateTime() - begin >= wait)
                action();
            else
                WaitOn();
        }
    }

    public void Dispose() => Cancel();

    public void Cancel()
    {
        if (_next is { } next)
            scheduler.Cancel(next);
        _next = null;
    }
}
