namespace Lexaloo.People;

/// <summary>What the player looked at in his profile. Whoever comes back from one of his things is there again.</summary>
public sealed class MyProfileVisit(NavigationRouteModel? route)
{
    public NavigationRouteModel? Route => route;

    /// <summary>He looked at his things, and not at what he has achieved.</summary>
    public bool ShowsThings { get; set; }
}
