using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What the player got by claiming.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class ClaimableItemResponse
{
    public ClaimableItemDataResponse? Data { get; set; }

    /// <summary>What else waits now, by its id.</summary>
    [JsonProperty("level_up")]
    public List<Dictionary<string, LevelUpClaimableItem>>? LevelUps { get; set; }

    /// <summary>Counts by product.</summary>
    public Dictionary<string, string>? Package { get; set; }
}
