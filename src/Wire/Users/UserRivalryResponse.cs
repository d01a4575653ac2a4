/*
 * Holds the tally between a user and an opponent; counts and averages that are absent read as 0,
 * while the recent winners stay null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class UserRivalryResponse
{
    public float AverageGameScoreOpponent { get; set; }
    public float AverageGameScoreUser { get; set; }
    public int Losses { get; set; }
    public string? Name { get; set; }

    /// <summary>
    /// The strategy puts no underscore before a digit and would give recent_winner1.
    /// </summary>
    [JsonProperty("recent_winner_1")]
    public int? RecentWinner1 { get; set; }

    [JsonProperty("recent_winner_2")]
    public int? RecentWinner2 { get; set; }
    public long? StreakDeadline { get; set; }
    public long? StreakLastPlayer { get; set; }
    public int Streak { get; set; }
    public int Ties { get; set; }
    /// <summary>
    /// JToken leaves the innermost values unparsed, so they may be of any JSON kind.
    /// </summary>
    public Dictionary<string, Dictionary<string, JToken>>? WinStreaks { get; set; }
    public int Wins { get; set; }
}
