namespace Lexaloo.Events;

/// <summary>How long the player has been at a puzzle.</summary>
internal sealed record SpentTime(long Seconds);
