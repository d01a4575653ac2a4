using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A conversation with the messages that were asked for. Times are in seconds of Unix time.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class ConversationResponse
{
    [JsonProperty("conversationID")]
    public string? ConversationId { get; set; }

    /// <summary>Since when each takes part, by account.</summary>
    public Dictionary<long, double>? Subscribers { get; set; }

    public double CreationTime { get; set; }
    public double ModifiedTime { get; set; }

    /// <summary>By their ids.</summary>
    public Dictionary<long, ConversationMessageResponse>? Messages { get; set; }

    /// <summary>How many messages each has not read.</summary>
    public Dictionary<long, long>? Unread { get; set; }
}
