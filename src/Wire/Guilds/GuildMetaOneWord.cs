/*
 * Holds times, boards and prizes of this game in snake_case, although GuildMetaData around it uses
 * camelCase; boards and prizes that are null are left out.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The game of one word that a club plays.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildMetaOneWord
{
    /// <summary>
    /// The key doesn't tell the unit; without the explicit name it would be
    /// rollover_time_in_seconds.
    /// </summary>
    [JsonProperty("rollover_time")]
    public long RolloverTimeInSeconds { get; set; }

    [JsonProperty("move_time_limit")]
    public long MoveTimeLimitInSeconds { get; set; }
    public List<GuildsOneWordLeaderboardData>? CurrentLeaderboard { get; set; }
    public List<GuildsOneWordLeaderboardData>? PreviousLeaderboard { get; set; }
    public GuildsOneWordRewardData? Rewards { get; set; }
    public int MaxLeaderboardSize { get; set; }
}
