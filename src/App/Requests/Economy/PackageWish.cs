namespace Lexaloo.App;

/// <summary>A package that costs nothing, for which the player has asked.</summary>
/// <param name="IsShown">What was in it is shown as a prize, also when it comes late.</param>
public sealed record PackageWish(string Package, bool IsShown = false);
