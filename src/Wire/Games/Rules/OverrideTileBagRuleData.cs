/*
 * Carries a tile bag as whole numbers by text key; the explicit name makes it tile_bag instead of
 * tile_bag_info.
 */
using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class OverrideTileBagRuleData : RuleData, IOverrideTileBagRuleData
{
    [JsonProperty("tile_bag")]
    public IReadOnlyDictionary<string, int>? TileBagInfo { get; set; }
}
