/*
 * Pairs a tile's state before a change with the one after.
 */
namespace Lexaloo.Board;

public sealed record TileStateChangedEvent(TileState OldTileState, TileState NewTileState) : IEvent;
