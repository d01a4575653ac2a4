/*
 * Gives a tile bag as a list of letters, which the simulation reads through IFixedTileBagRuleData;
 * it may be null.
 */
using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class FixedTileBagRuleData : RuleData, IFixedTileBagRuleData
{
    public IReadOnlyList<string>? Letters { get; set; }
}
