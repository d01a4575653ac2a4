namespace Lexaloo.Goals;

public sealed class PersonalDailyGoalsStreakUIManagerModel
{
    /// <summary>By the number of its goals.</summary>
    public int LastCelebratedDay { get; set; }
}
