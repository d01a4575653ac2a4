namespace Lexaloo.People;

/// <summary>Where the screen of the achievements begins.</summary>
public sealed class AchievementNavigationRouteParameters : BasicNavigationRouteParameters
{
    public bool ShowMap { get; init; }

    /// <summary>Where the map begins; else it is where the player is.</summary>
    public int? LevelToScroll { get; init; }
}
