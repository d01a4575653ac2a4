namespace Lexaloo.Board;

/// <summary>A new player gets the hint of this name now.</summary>
public sealed record NuxTooltipEvent(string TooltipKey) : IEvent;
