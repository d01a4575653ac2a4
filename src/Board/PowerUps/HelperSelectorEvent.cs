namespace Lexaloo.Board;

/// <summary>The player is to see what more there is of a helper that costs nothing now.</summary>
public sealed record HelperSelectorEvent(PowerupType Type) : IEvent;
