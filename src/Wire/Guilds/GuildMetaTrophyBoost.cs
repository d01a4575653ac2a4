using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>For a while a club wins more trophies.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class GuildMetaTrophyBoost
{
    /// <summary>In seconds of Unix time; 0 when there never was one.</summary>
    [JsonProperty("expiration")]
    public long ExpirationSeconds { get; set; }
    public float Multiplier { get; set; }

    [JsonProperty("last_notified_at")]
    public long LastNotifiedAtSeconds { get; set; }
}
