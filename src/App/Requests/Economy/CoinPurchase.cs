namespace Lexaloo.App;

/// <param name="TilesetId">For a package of pieces of a tile style.</param>
public sealed record CoinPurchase(string Package, string? TilesetId);
