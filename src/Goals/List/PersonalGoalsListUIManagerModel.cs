namespace Lexaloo.Goals;

public sealed class PersonalGoalsListUIManagerModel
{
    /// <summary>In milliseconds of Unix time.</summary>
    public long LastPersonalGoalsListGameboardInteractionTimestamp { get; set; }

    /// <summary>The kind of goal that the player last went after from the list; none once a game has reminded him of it.</summary>
    public ChallengeGoalType? GameboardTooltipDeeplinkData { get; set; }
}
