namespace Lexaloo.Goals;

/// <summary>Where the season's screen begins.</summary>
public sealed class RewardsPassNavigationRouteParameters : BasicNavigationRouteParameters
{
    public bool ShowsPrizes { get; init; }

    /// <summary>Among the goals; else it is the first that can be claimed.</summary>
    public PersonalChallengeGoalDefinition? ScrollToGoal { get; init; }

    /// <summary>From 0; else it is where the player is.</summary>
    public int? ScrollToLevel { get; init; }
}
