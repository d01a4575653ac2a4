/*
 * Adds the time of the award to the fields of Badge, one object deeper: it is found at
 * inventory_item.awarded_at.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A badge that a player has earned.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class BadgeUserDataResponse : Badge
{
    [JsonProperty("inventory_item")]
    public Award? InventoryItem { get; set; }

    /// <summary>
    /// Repeated here because the outer class's naming strategy doesn't reach a nested type.
    /// </summary>
    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
    public sealed class Award
    {
        public string? AwardedAt { get; set; }
    }
}
