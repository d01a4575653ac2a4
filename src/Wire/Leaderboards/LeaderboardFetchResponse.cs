using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class LeaderboardFetchResponse
{
    [JsonProperty(Required = Required.Always)]
    public List<LeaderboardUserResponse> Leaders { get; set; } = [];

    public string? ResetAt { get; set; }

    /// <summary>When the points were last set to zero, in seconds of Unix time.</summary>
    [JsonProperty("reset_at_timestamp")]
    public long ResetAtLongTimestamp { get; set; }

    public int Size { get; set; }
}
