/*
 * Adds to the opponent's settings what a ladder level needs for its target score and playback.
 * GetTargetScore works out the score here; the playback numbers are just carried.
 */
using Lexaloo.Simulation.Opponents;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>How a level of the ladder is played.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LegendaryLadderGameConfigData : GameDataBotConfig, ILegendaryLadderGameConfigData
{
    /// <summary>
    /// GetTargetScore adds this to the weighted average, applies both limits and cuts off the
    /// fraction: base 50, weight 10, average 20.57 and limits of 100 and 300 give 255.
    /// </summary>
    public int TargetScoreBase { get; set; }
    public float TargetScoreAmsWeight { get; set; }
    /// <summary>
    /// Applied after TargetScoreMax, so it wins if the two conflict.
    /// </summary>
    public int TargetScoreMin { get; set; }
    public int TargetScoreMax { get; set; }
    public int Moves { get; set; }
    public int PlaybackBase { get; set; }
    public float PlaybackAmsWeight { get; set; }
    public float PlaybackScoreDeltaWeight { get; set; }
    public int PlaybackMin { get; set; }
    public int PlaybackMax { get; set; }

    [JsonProperty("range_negative")]
    public int PlaybackRangeMinus { get; set; }

    [JsonProperty("range_positive")]
    public int PlaybackRangePlus { get; set; }

    /// <param name="average">The points of the player's average move.</param>
    public int GetTargetScore(float average) =>
        (int)Math.Max(Math.Min(average * TargetScoreAmsWeight + TargetScoreBase, TargetScoreMax), TargetScoreMin);
}
