namespace Lexaloo.App;

/// <param name="Replace">Leads there at once; else the player goes back first, and on to there.</param>
public sealed record BackNavigationParams(
    NavigationRoute NavigationRoute,
    NavigationRouteParametersBase? NavigationParams = null,
    bool Replace = false
);
