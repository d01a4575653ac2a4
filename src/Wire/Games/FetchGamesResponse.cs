/*
 * Answers a fetch with the games, the player's own data and presence times keyed by HqxId.
 */
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class FetchGamesResponse
{
    public List<GameResponse>? Games { get; set; }
    public GameFetchCurrentUserResponse? User { get; set; }

    /// <summary>
    /// Named by hand, since the strategy would write "presence_timestamps" without the second
    /// underscore.
    /// </summary>
    [JsonProperty("presence_time_stamps")]
    public Dictionary<HqxId, long>? PresenceTimestamps { get; set; }
    public List<long>? BannedOpponents { get; set; }
}
