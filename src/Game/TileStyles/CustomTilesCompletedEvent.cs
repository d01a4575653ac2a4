using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The player has the last piece of a tile style.</summary>
public sealed record CustomTilesCompletedEvent(string CustomTileId) : IEvent;
