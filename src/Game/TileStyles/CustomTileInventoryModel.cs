using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Game;

/// <summary>Which tile styles the player wears and prefers.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CustomTileInventoryModel
{
    /// <summary>In all games that have none of their own.</summary>
    public string? EquippedTilesetId { get; set; }

    /// <summary>Whether boards show styles at all.</summary>
    public bool DisplayToggle { get; set; }

    /// <summary>By their groups.</summary>
    public Dictionary<string, string> Favorites { get; set; } = [];
}
