namespace Brisko.Schedulers;

/// <summary>Runs actions when its clock reaches their times. Belongs to one thread.</summary>
public abstract class Scheduler
{
    /// <summary>The time on the scheduler's clock.</summary>
    public abstract TimeSpan Elapsed { get; }

    /// <summary>When the next action is due; none waits without.</summary>
    public abstract TimeSpan? Next { get; }

    /// <summary>Runs the action at once if it is due already.</summary>
    public abstract ScheduleResult Schedule(ScheduledAction scheduledAction);

    /// <summary>Finds the action by its content. One that repeats has moved on to its next time once it has run.</summary>
    public abstract CancelResult Cancel(ScheduledAction scheduledAction);

    /// <summary>Runs what is due, in the order in which it was scheduled.</summary>
    public abstract void Update();
}
