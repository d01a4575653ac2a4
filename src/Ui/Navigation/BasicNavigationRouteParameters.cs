using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>For a screen that needs nothing in particular.</summary>
public class BasicNavigationRouteParameters : NavigationRouteParametersBase
{
    /// <summary>From there a link leads the player on at once. What he leaves stays in sight until then.</summary>
    public bool IsPassing { get; init; }
}
