/*
 * Keeps waiting actions in a list in the order they were added and runs the due ones when Update
 * is called. Schedule runs an action that is already due itself, and stores only what still has to
 * wait. Both move a repeating action on to its first time after now, so missed repetitions are
 * dropped: due at 10 with period 5, run at 22, it comes next at 25.
 */
namespace Brisko.Schedulers;

public sealed class SchedulerUnsortedList(Func<TimeSpan> elapsed) : Scheduler
{
    private readonly List<Entry> _entries = [];

    // Nothing is due before this, which makes an update in most frames one comparison.
    private TimeSpan _minimum = TimeSpan.MaxValue;

    public override TimeSpan Elapsed => elapsed();

    public override TimeSpan? Next => _entries.Count == 0 ? null : _minimum;

    public override ScheduleResult Schedule(ScheduledAction scheduledAction)
    {
        var result = ScheduleResult.Scheduled;
        var now = Elapsed;
        // The action runs before anything is stored, so one that throws here isn't scheduled, even
        // if it repeats.
        if (now >= scheduledAction.Time)
        {
            scheduledAction.Action();
            if (Repetition(scheduledAction, now) is not { } next)
                return ScheduleResult.Executed;
            scheduledAction = next;
            result = ScheduleResult.ExecutedAndScheduled;
        }
        _entries.Add(new Entry(scheduledAction));
        _minimum = scheduledAction.Time < _minimum ? scheduledAction.Time : _minimum;
        return result;
    }

    public override CancelResult Cancel(ScheduledAction scheduledAction)
    {
        // Of several equal entries only the first goes. _minimum stays as it is; if that is now
        // too early, it costs Update one pass, which sets it anew.
        if (_entries.Find(entry => entry.Action == scheduledAction) is not { } found)
            return CancelResult.WasNotScheduled;
        Remove(found);
        return CancelResult.Cancelled;
    }

    public override void Update()
    {
        if (_entries.Count == 0)
            return;
        var now = Elapsed;
        if (now < _minimum)
            return;

        // Actions may schedule and cancel others.
        foreach (var entry in _entries.FindAll(entry => entry.Action.Time <= now))
            if (entry.IsStored)
                Run(entry, now);
        // Skipped when an action throws; the old minimum then makes the next Update search again
        // and run the due entries that are left.
        _minimum = _entries.Count == 0 ? TimeSpan.MaxValue : _entries.Min(entry => entry.Action.Time);
    }

    private static ScheduledAction? Repetition(ScheduledAction action, TimeSpan now) =>
        action.GetNextRepeatTime(now) is { } time
            ? new ScheduledAction(time, action.AutoRepeatPeriod, action.Action)
            : null;

    private void Run(Entry entry, TimeSpan now)
    {
        try
        {
            entry.Action.Action();
        }
        finally
        {
            // Done even after an exception, so that a failing action doesn't run again for the
            // same time. If the action has cancelled itself, its entry is already out of the list
            // and neither branch brings it back.
            if (Repetition(entry.Action, now) is { } next)
                entry.Action = next;
            else
                Remove(entry);
        }
    }

    private void Remove(Entry entry)
    {
        // Tells an Update that already holds this entry in its copy of the due ones to pass over
        // it.
        entry.IsStored = false;
        _entries.Remove(entry);
    }

    /// <summary>
    /// A class, so that Run can change the time in place and Remove takes out this very entry, not
    /// another with equal content.
    /// </summary>
    private sealed class Entry(ScheduledAction action)
    {
        public ScheduledAction Action { get; set; } = action;

        public bool IsStored { get; set; } = true;
    }
}
