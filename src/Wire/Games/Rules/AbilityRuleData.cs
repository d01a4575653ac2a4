using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>An ability that a player has drawn.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public class AbilityRuleData : RuleData
{
    public string? Rarity { get; set; }
}
