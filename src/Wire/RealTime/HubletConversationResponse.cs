/*
 * Carries one chat message in camelCase JSON, with names of its own where the naming strategy
 * would give another.
 */
using Brisko.Core.Util;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A message of a conversation, as soon as it was written.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class HubletConversationResponse
{
    public string? Actor { get; set; }
    public string? AppId { get; set; }
    public string? Audience { get; set; }

    /// <summary>
    /// The strategy alone would write conversationId.
    /// </summary>
    [JsonProperty("conversationID")]
    public string? ConversationId { get; set; }

    /// <summary>
    /// Like the other numbers here it is 0 when the JSON lacks it, so absent and 0 look the same.
    /// </summary>
    public long CreationTime { get; set; }

    [JsonProperty("messageID")]
    public long MessageId { get; set; }

    public ConversationMessageMeta? Meta { get; set; }
    public string? Text { get; set; }
    public string? OriginalText { get; set; }
    public long Timestamp { get; set; }
    public long Ttl { get; set; }
    public string? Type { get; set; }

    [JsonProperty("vrid")]
    public Pid Pid { get; set; }
}
