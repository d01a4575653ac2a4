using Brisko.Core.Util;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A message as the back end keeps it. Times are in seconds of Unix time.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class ConversationMessageResponse
{
    /// <summary>Counts the messages of a conversation. Where it names the message already, it isn't repeated.</summary>
    [JsonProperty("messageID")]
    public long? MessageId { get; set; }

    [JsonProperty("vrid")]
    public Pid Pid { get; set; }

    public double CreationTime { get; set; }
    public string? Text { get; set; }
    public string? Language { get; set; }
    public ConversationMessageMeta? Meta { get; set; }
}
