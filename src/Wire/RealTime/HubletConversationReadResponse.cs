using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>The player has read a conversation on another device.</summary>
/// <param name="MessageId">The last message that he has seen.</param>
public sealed record HubletConversationReadResponse(
    [property: JsonProperty("conversation_id")] string ConversationId,
    [property: JsonProperty("message_id")] long MessageId
);
