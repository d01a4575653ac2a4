using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Keeps what players write to each other.</summary>
public interface IConversationService
{
    /// <summary>Says with whom the conversation is, which begins it.</summary>
    Task<ServiceClientResult<ConversationResponse>> Join(
        string id,
        IReadOnlyList<Pid> subscribers,
        TimeSpan timeToLive,
        string? retentionPolicy = null
    );

    Task<ServiceClientResult<ConversationResponse>> Get(string id, ConversationRange range);

    Task<ServiceClientResult<SubscribedConversationsResponse>> GetSubscribedConversations();

    /// <summary>The answer has the message as it was stored. Sent again with the same uid, it is stored once.</summary>
    /// <param name="locales">Languages whose bad words are to be masked, as in "en,fr".</param>
    Task<ServiceClientResult<ConversationResponse>> Message(
        string id,
        string text,
        string locales,
        ConversationMessageMeta meta
    );

    Task<ServiceClientResult<ConversationResponse>> EditMessage(
        string id,
        long messageId,
        ConversationMessageMeta meta
    );

    Task<ServiceClientResult<ConversationResponse>> MarkRead(string id, long messageId);

    /// <summary>Nothing of that player is told any more.</summary>
    Task<ServiceClientResult<ConversationResponse>> IgnoreUsers(params IReadOnlyList<Pid> players);

    Task<ServiceClientResult<ConversationResponse>> AcknowledgeUsers(params IReadOnlyList<Pid> players);

    Task<ServiceClientResult<Dictionary<long, ConversationPreferencesResponse>>> GetUserPreferences();
}
