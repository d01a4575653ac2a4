namespace Lexaloo.Board;

/// <summary>The player took a tile, or let go of it.</summary>
public sealed record TileDragChangedEvent(bool DragState, int TileIndex) : IEvent;
