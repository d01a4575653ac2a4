/*
 * Wraps the one-word leaderboard under a camel-case key, while its entries keep their own
 * snake-case names.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class OneWordResultsMeta
{
    public List<GuildsOneWordLeaderboardData>? Leaderboard { get; set; }
}
