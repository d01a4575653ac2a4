namespace Lexaloo.App;

/// <summary>What a screen is given when the player is led there.</summary>
public abstract class NavigationRouteParametersBase
{
    /// <summary>Where the way back leads, if not to where the player came from.</summary>
    public BackNavigationParams? BackNavigationParams { get; set; }

    /// <summary>Whether the screen can be shown with this. What is missing is logged.</summary>
    public virtual bool Validate() => true;
}
