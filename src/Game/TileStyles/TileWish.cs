namespace Lexaloo.Game;

/// <param name="Before">What comes back if the back end refuses.</param>
public sealed record TileWish(string TilesetId, string? Before);
