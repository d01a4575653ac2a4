/*
 * Gives an ability rule its points, and stays unsealed because MultiWordComboRuleData builds on
 * it.
 */
using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public class PointsAbilityRuleData : AbilityRuleData, IAbilityRuleData
{
    public int Points { get; set; }
}
