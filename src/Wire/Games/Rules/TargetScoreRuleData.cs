/*
 * Adds a score to the plain rule, sent as target_score next to the inherited first.
 */
using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class TargetScoreRuleData : RuleData, ITargetScoreRuleData
{
    public int TargetScore { get; set; }
}
