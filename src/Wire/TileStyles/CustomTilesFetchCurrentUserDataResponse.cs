using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a player has of the tile styles, and how he wears them.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CustomTilesFetchCurrentUserDataResponse
{
    public List<CustomFetchUserTilesetResponse>? TilesetInventory { get; set; }

    public string? EquippedTilesetId { get; set; }

    /// <summary>Whether the player's board shows styles at all.</summary>
    public bool DisplayToggle { get; set; }

    /// <summary>By the groups whose pieces go to them.</summary>
    public Dictionary<string, string>? Favorites { get; set; }
}
