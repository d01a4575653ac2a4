/*
 * Reports progress in one tier of an achievement; the score and the target are both cumulative, so
 * they can be compared directly.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class HubletAchievementProgressNotifResponse
{
    public int AchievementId { get; set; }
    public int Index { get; set; }
    public int CumulativeScore { get; set; }
    public int CumulativeTargetScore { get; set; }
}
