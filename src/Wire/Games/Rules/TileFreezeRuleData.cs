using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class TileFreezeRuleData : RuleData, ITileFreezeRuleData
{
    /// <summary>In the order in which the squares were frozen.</summary>
    public List<TileFreezeInfo>? TileFreezeInfo { get; set; }

    IReadOnlyList<ITileFreezeInfo>? ITileFreezeRuleData.TileFreezeInfo => TileFreezeInfo;
}
