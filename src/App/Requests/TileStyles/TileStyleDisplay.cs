namespace Lexaloo.App;

/// <summary>Whether the player's boards show styles at all.</summary>
public sealed record TileStyleDisplay(bool IsOn);
