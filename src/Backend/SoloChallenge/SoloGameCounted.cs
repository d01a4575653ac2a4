namespace Lexaloo.Backend;

/// <summary>A solo game is over, and its stars are the player's.</summary>
internal sealed record SoloGameCounted(HqxId Player);
