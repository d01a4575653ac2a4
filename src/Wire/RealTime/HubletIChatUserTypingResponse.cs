using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Lexaloo.Wire;

/// <summary>What one player's app tells another's at once, without the back end.</summary>
public sealed record HubletIChatUserTypingResponse(
    [property: JsonProperty("type"), JsonConverter(typeof(StringEnumConverter))] HubletCommandIChatType Type,
    [property: JsonProperty("conversation_id")] string? ConversationId,
    [property: JsonProperty("is_typing")] bool IsTyping
);
