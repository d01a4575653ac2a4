/*
 * Tells the score in one achievement beside its tiers.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class AchievementProgressResponse
{
    public int Id { get; set; }
    public int CumulativeScore { get; set; }
    /// <summary>
    /// Starts empty, not null, so an entry built without tiers is written as [].
    /// </summary>
    public List<AchievementProgressTierResponse> Tiers { get; set; } = [];
}
