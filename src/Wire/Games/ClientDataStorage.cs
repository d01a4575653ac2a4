/*
 * Holds when and how often a game was nudged, as NudgedGame carries it; the time travels as
 * "nudged".
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ClientDataStorage
{
    /// <summary>In seconds of Unix time.</summary>
    [JsonProperty("nudged")]
    public long NudgeTimeStamp { get; set; }

    public int NudgeCount { get; set; }
}
