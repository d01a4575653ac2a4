namespace Lexaloo.Board;

/// <summary>A new player gets the hint of this name now.</summary>
public sealed class NuxTooltipEvent(string tooltipKey) : IEvent
{
    public string TooltipKey => tooltipKey;

    /// <summary>Whoever has room for the hint says so.</summary>
    public bool IsShown { get; set; }
}
