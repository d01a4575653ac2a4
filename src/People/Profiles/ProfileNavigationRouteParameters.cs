namespace Lexaloo.People;

/// <summary>With which part the player's own profile begins.</summary>
public sealed class ProfileNavigationRouteParameters : BasicNavigationRouteParameters
{
    /// <summary>What he owns.</summary>
    public bool ShowsThings { get; init; }
}
