/*
 * Holds the amount of one energy with its regeneration and update times; EnergyFetchEnergyResponse
 * keys these by type.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class Energy
{
    /// <summary>
    /// Cannot be called Energy in C#, where a member may not have the name of its enclosing type.
    /// </summary>
    [JsonProperty("energy")]
    public int Amount { get; set; }

    public long EnergyRegenTime { get; set; }
    public long EnergyLastUpdate { get; set; }
    public long PremiumRpRefillTime { get; set; }
}
