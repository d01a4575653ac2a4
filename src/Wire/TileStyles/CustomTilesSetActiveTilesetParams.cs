namespace Lexaloo.Wire;

/// <param name="GameId">None for all games.</param>
/// <param name="CallerId">For the log.</param>
public sealed record CustomTilesSetActiveTilesetParams(string TilesetId, long? GameId, string CallerId);
