namespace Lexaloo.Goals;

public sealed class PersonalGoalsListUIManagerModel
{
    /// <summary>In milliseconds of Unix time.</summary>
    public long LastPersonalGoalsListGameboardInteractionTimestamp { get; set; }
}
