/*
 * Holds the delay and move count of a game-over rule for JSON; a null MoveCount is left out, the
 * delay and the flag are written even at 0 or false.
 */
using Lexaloo.Simulation.Record.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class MoveCountGameOverRuleData : RuleData, IMoveCountGameOverRuleData
{
    public long GameOverDelay { get; set; }
    public long? MoveCount { get; set; }
    public bool DoNotCountSwaps { get; set; }
}
