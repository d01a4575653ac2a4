/*
 * Wraps a list of bot entries under the key bot_index, which is left out when the list is null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildsLeaderboardTrophyBotDefeatData
{
    public List<GuildsLeaderboardTrophyBotIndexData>? BotIndex { get; set; }
}
