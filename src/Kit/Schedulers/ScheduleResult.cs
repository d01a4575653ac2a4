namespace Brisko.Schedulers;

public enum ScheduleResult
{
    /// <summary>The action was due and has run.</summary>
    Executed = 0,
    Scheduled = 1,

    /// <summary>The action was due, has run and will run again.</summary>
    ExecutedAndScheduled = 2,
}
