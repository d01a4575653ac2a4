/*
 * Wraps the top scorer that DictionaryDefinitionResponse carries as its leaderboard; null members
 * are skipped.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Who has made most of a word.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class DictionaryLeaderboardResponse
{
    public DictionaryTopScorerResponse? TopScorer { get; set; }

    /// <summary>
    /// Stated again because a nested type does not take over the attribute of the type around it.
    /// </summary>
    [JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
    public sealed class DictionaryTopScorerResponse
    {
        public int Score { get; set; }
        public UserResponse? User { get; set; }
    }
}
