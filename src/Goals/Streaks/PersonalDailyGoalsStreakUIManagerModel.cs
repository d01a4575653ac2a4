namespace Lexaloo.Goals;

public sealed class PersonalDailyGoalsStreakUIManagerModel
{
    /// <summary>The days that were celebrated last.</summary>
    public int LastSeenStreakAnimation { get; set; }
}
