using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DifficultyAdjustments
{
    /// <summary>Pairs of a player's average score from which on, and by how much.</summary>
    [JsonProperty("for_move_score")]
    public List<int[]>? ForMoveScores { get; set; }
    public RetryConfig? ForRetries { get; set; }
    public int? Adjustment { get; set; }
}
