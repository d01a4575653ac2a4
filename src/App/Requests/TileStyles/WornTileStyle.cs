namespace Lexaloo.App;

/// <param name="Game">None for all games.</param>
public sealed record WornTileStyle(string TilesetId, long? Game);
