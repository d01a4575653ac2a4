/*
 * Pairs a word with its score; LegendaryLadderUserGoalData holds one, or null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderTopScoringWord
{
    public string Word { get; set; } = "";
    public int Score { get; set; }
}
