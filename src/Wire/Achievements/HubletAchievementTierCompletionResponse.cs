/*
 * Reports that a tier of an achievement is complete, and what it brings.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class HubletAchievementTierCompletionResponse
{
    public int AchievementId { get; set; }
    public int Index { get; set; }
    public string? CompletedAt { get; set; }
    public AchievementRewards? Rewards { get; set; }
    /// <summary>
    /// Travels as target_score, whereas the progress notification has cumulative_target_score.
    /// </summary>
    public int TargetScore { get; set; }
}
