namespace Lexaloo.App;

/// <summary>A package that costs nothing.</summary>
/// <param name="IsShown">What was in it is shown as a prize, also when it comes late.</param>
/// <param name="IsGift">The game asks for it by itself, and the player doesn't wait for it.</param>
public sealed record PackageWish(string Package, bool IsShown = false, bool IsGift = false);
