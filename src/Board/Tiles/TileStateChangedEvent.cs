using Brisko.EventBus.Interfaces;
using Lexaloo.Game;

namespace Lexaloo.Board;

public sealed record TileStateChangedEvent(TileState OldTileState, TileState NewTileState) : IEvent;
