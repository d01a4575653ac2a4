namespace Lexaloo.Game;

/// <summary>Where the player had his tiles when he left a board. Those on the board are for that turn only.</summary>
internal sealed record TilesAsLeft(int TurnIndex, IReadOnlyList<TileState> Tiles);
