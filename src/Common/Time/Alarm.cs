using Brisko.Schedulers;

namespace Lexaloo.Common.Time;

/// <summary>Does one thing after a while. Set again before that, it does the new one only.</summary>
public sealed class Alarm(Scheduler scheduler)
{
    private ScheduledAction? _next;

    /// <summary>On the scheduler's clock; none while nothing is to be done.</summary>
    public TimeSpan? Time => _next?.Time;

    public void Set(TimeSpan wait, Action action)
    {
        Cancel();
        var next = new ScheduledAction(scheduler.Elapsed + wait, () =>
        {
            _next = null;
            action();
        });
        _next = next;
        scheduler.Schedule(next);
    }

    public void Cancel()
    {
        if (_next is { } next)
            scheduler.Cancel(next);
        _next = null;
    }
}
