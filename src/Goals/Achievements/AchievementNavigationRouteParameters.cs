namespace Lexaloo.Goals;

/// <summary>Where the screen of the achievements begins.</summary>
public sealed class AchievementNavigationRouteParameters : BasicNavigationRouteParameters
{
    public bool ShowMap { get; init; }
}
