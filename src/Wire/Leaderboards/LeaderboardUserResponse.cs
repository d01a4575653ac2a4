/*
 * Gives one player's row, as listed in LeaderboardFetchResponse. Rank can be null, and is then
 * left out, because 0 already means the first place.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class LeaderboardUserResponse
{
    /// <summary>The player's id.</summary>
    public string? Member { get; set; }

    public double Score { get; set; }

    /// <summary>0 for the first place.</summary>
    public int? Rank { get; set; }
}
