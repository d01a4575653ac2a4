/*
 * Stands between a test and the conversation service it wraps, and can turn any call into a
 * timeout. All calls go through Send, which asks Lost what goes missing, passes the request on
 * unless the request itself is lost, and then waits for a held answer. Service starts as null, so
 * it has to be set before a request can get through.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

/// <summary>Loses requests on their way, and answers on their way back.</summary>
internal sealed class LossyConversationService : IConversationService
{
    public IConversationService Service { get; set; } = null!;

    public Func<Loss> Lost { get; set; } = () => Loss.Nothing;

    /// <summary>Until it ends, the answer who is muted is on its way.</summary>
    public Task MutedHeld { get; set; } = Task.CompletedTask;

    /// <summary>The same for the answer to who mutes somebody.</summary>
    public Task MutingHeld { get; set; } = Task.CompletedTask;

    public Task<ServiceClientResult<ConversationResponse>> Join(
        string id,
        IReadOnlyList<Pid> subscribers,
        TimeSpan timeToLive,
        string? retentionPolicy
    ) => Send(() => Service.Join(id, subscribers, timeToLive, retentionPolicy));

    public Task<ServiceClientResult<ConversationResponse>> Get(string id, ConversationRange range) =>
        Send(() => Service.Get(id, range));

    public Task<ServiceClientResult<SubscribedConversationsResponse>> GetSubscribedConversations() =>
        Send(Service.GetSubscribedConversations);

    public Task<ServiceClientResult<ConversationResponse>> Message(
        string id,
        string text,
        string locales,
        ConversationMessageMeta meta
    ) => Send(() => Service.Message(id, text, locales, meta));

    public Task<ServiceClientResult<ConversationResponse>> EditMessage(
        string id,
        long messageId,
        ConversationMessageMeta meta
    ) => Send(() => Service.EditMessage(id, messageId, meta));

    public Task<ServiceClientResult<ConversationResponse>> MarkRead(string id, long messageId) =>
        Send(() => Service.MarkRead(id, messageId));

    /// <summary>
    /// MutingHeld is read when the call starts, so a task set later holds back later calls alone.
    /// </summary>
    public Task<ServiceClientResult<ConversationResponse>> IgnoreUsers(params IReadOnlyList<Pid> players) =>
        Send(() => Service.IgnoreUsers(players), MutingHeld);

    public Task<ServiceClientResult<ConversationResponse>> AcknowledgeUsers(params IReadOnlyList<Pid> players) =>
        Send(() => Service.AcknowledgeUsers(players));

    public Task<ServiceClientResult<Dictionary<long, ConversationPreferencesResponse>>> GetUserPreferences() =>
        Send(Service.GetUserPreferences, MutedHeld);

    private async Task<ServiceClientResult<T>> Send<T>(Func<Task<ServiceClientResult<T>>> request, Task? held = null)
    {
        // Asked once per call and before anything is sent, so a Lost that counts its calls counts
        // requests.
        var loss = Lost();
        // A lost request never reaches the service. With any other loss the service has done its
        // work, though the caller hears of a timeout.
        var answer = loss == Loss.Request ? null : await request();
        // Held after the request was carried out, so a test can change things while an old answer
        // is on its way.
        await (held ?? Task.CompletedTask);
        return loss == Loss.Nothing ? answer! : new(TransportError.Timeout, null, null);
    }
}
