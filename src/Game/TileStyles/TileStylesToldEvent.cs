using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>The back end has told how far the player has come with the tile styles.</summary>
public sealed class TileStylesToldEvent : SingletonEvent<TileStylesToldEvent>;
