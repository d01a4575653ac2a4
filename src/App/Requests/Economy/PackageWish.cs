namespace Lexaloo.App;

/// <summary>A package that costs nothing, for which the player has asked.</summary>
public sealed record PackageWish(string Package);
