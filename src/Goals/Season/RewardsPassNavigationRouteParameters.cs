namespace Lexaloo.Goals;

/// <summary>Where the season's screen begins.</summary>
public sealed class RewardsPassNavigationRouteParameters : BasicNavigationRouteParameters
{
    public bool ShowsPrizes { get; init; }

    /// <summary>From 0; else it is where the player is.</summary>
    public int? ScrollToLevel { get; init; }
}
