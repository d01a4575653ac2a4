/*
 * Describes one scripted move by its index, word, column, row and whether it runs down; the index
 * travels as index, not as move_index.
 */
using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ScriptedMoveRuleData : RuleData, IScriptedMoveRuleData
{
    [JsonProperty("index")]
    public int MoveIndex { get; set; }
    public string? Word { get; set; }
    public int Col { get; set; }
    public int Row { get; set; }
    public bool Down { get; set; }
}
