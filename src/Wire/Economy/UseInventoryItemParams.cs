using Lexaloo.Simulation;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A player uses something of the inventory.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class UseInventoryItemParams
{
    public string? ProductIdentifier { get; set; }

    /// <summary>Below 1 for a use outside of games.</summary>
    public long GameId { get; set; }

    /// <summary>Whether the game is played on the device alone.</summary>
    public bool OfflineGame { get; set; }
    public InventoryUseData? Data { get; set; }

    [JsonProperty("game_create_type")]
    [JsonConverter(typeof(StringEnumConverter))]
    public GameType? GameType { get; set; }
}
