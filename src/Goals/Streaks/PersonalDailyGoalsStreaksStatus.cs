namespace Lexaloo.Goals;

/// <summary>Whether today counts for the streak.</summary>
public enum PersonalDailyGoalsStreaksStatus
{
    InProgress = 0,

    /// <summary>Not yet, and the day ends soon.</summary>
    Expiring = 1,
    Completed = 2,
}
