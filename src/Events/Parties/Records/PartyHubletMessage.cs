/*
 * Wraps news of a match with the kind of news it is.
 */
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Events;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class PartyHubletMessage
{
    /// <summary>
    /// Named by hand, since snake case would give message_type.
    /// </summary>
    [JsonProperty("event")]
    public StringEnum<PartyMessageType> MessageType { get; set; }

    public PartyUpdateMessage? Data { get; set; }
}
