namespace Lexaloo.App;

/// <summary>The style to which pieces for any of its group go.</summary>
public sealed record FavoriteTileStyle(string RollGroup, string TilesetId);
