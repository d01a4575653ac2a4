using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How far a player has come with a tile style.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CustomFetchUserTilesetResponse
{
    public string? TilesetId { get; set; }

    public int CollectionProgress { get; set; }

    public int CollectionTarget { get; set; }

    /// <summary>In seconds of Unix time; 0 while pieces are missing.</summary>
    public long CompletedAt { get; set; }
}
