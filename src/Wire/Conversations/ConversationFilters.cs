/*
 * Narrows a request for conversations, as part of ConversationParams. Null members are left out of
 * the JSON, while Attrs, empty unless set, is still written as an array.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What of conversations is wanted.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class ConversationFilters
{
    /// <summary>As in "messages" and "unread".</summary>
    public string[] Attrs { get; set; } = [];

    public ConversationRange? Range { get; set; }
    public int? PageNumber { get; set; }
    public int? PageSize { get; set; }
    public int? Size { get; set; }
}
