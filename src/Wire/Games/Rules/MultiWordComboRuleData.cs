/*
 * Adds a word count to an ability rule that brings points; it travels as number_of_words beside
 * the inherited points.
 */
using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class MultiWordComboRuleData : PointsAbilityRuleData, IMultiWordComboRuleData
{
    public int NumberOfWords { get; set; }
}
