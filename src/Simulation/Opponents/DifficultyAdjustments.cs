using Newtonsoft.Json;

namespace Lexaloo.Simulation.Opponents;

/// <summary>How an opponent's target score follows the player's strength.</summary>
public sealed class DifficultyAdjustments
{
    /// <summary>Pairs of an average move score and the change from that score on, the lowest first.</summary>
    [JsonProperty("for_move_score")]
    public int[][]? ForMoveScores { get; set; }

    [JsonProperty("for_retries")]
    public RetryConfig? ForRetries { get; set; }

    [JsonProperty("adjustment")]
    public int? Adjustment { get; set; }
}
