/*
 * Pairs a threshold with its trophies; as plain ints both are written even when they are 0.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsLeaderboardTrophyThresholdData
{
    public int Threshold { get; set; }
    public int Trophies { get; set; }
}
