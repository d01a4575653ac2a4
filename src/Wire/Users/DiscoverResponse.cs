/*
 * Reads suggested players as lists of UserResponse, each null when its key is absent, beside a
 * single DiscoverMotd.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DiscoverResponse
{
    public List<UserResponse>? Candidates { get; set; }
    public DiscoverMotd? MatchOfTheDay { get; set; }
    public List<UserResponse>? VadevIdeveRecommendations { get; set; }

    /// <summary>
    /// The strategy would look for auto_start_friends.
    /// </summary>
    [JsonProperty("autostart_friends")]
    public List<UserResponse>? AutoStartFriends { get; set; }
}
