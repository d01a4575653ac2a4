using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Whom a player doesn't want to hear.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class ConversationPreferencesResponse
{
    public Dictionary<long, IgnoredTime>? IgnoredUsers { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public sealed record IgnoredTime([property: JsonProperty("beginTime")] double BeginTime);
}
