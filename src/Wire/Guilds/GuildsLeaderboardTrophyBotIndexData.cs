/*
 * Holds a pair of whole numbers that Newtonsoft.Json reads and writes as index and trophies.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsLeaderboardTrophyBotIndexData
{
    public int Index { get; set; }
    public int Trophies { get; set; }
}
