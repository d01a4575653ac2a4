/*
 * Talks to the conversation service through POSTs to conversation/ and the name of a command. Each
 * public method fills in just the fields of ConversationParams that its command needs and leaves
 * the rest to Ask, which sends them, looks for errors and reads the answer as T. Reported errors
 * and unreadable JSON come back as results with a TransportError, so callers check the result
 * instead of catching.
 */
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Json;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.App;

public sealed class ConversationService(ServiceClientBase client) : IConversationService
{
    /// <summary>
    /// The size of the one page that GetSubscribedConversations asks for, and so the most it
    /// requests.
    /// </summary>
    private const int AllConversations = 5000;

    /// <summary>
    /// The lifetime is sent in seconds, so two hours become 7200.
    /// </summary>
    public Task<ServiceClientResult<ConversationResponse>> Join(
        string id,
        IReadOnlyList<Pid> subscribers,
        TimeSpan timeToLive,
        string? retentionPolicy = null
    ) =>
        Ask<ConversationResponse>(
            "join",
            new()
            {
                Id = id,
                AccessType = "private",
                Ttl = timeToLive.TotalSeconds,
                Subscribers = subscribers,
                RetentionPolicy = retentionPolicy,
            }
        );

    /// <summary>
    /// The id goes into Ids here, while the commands that join, write or mark use Id. The range
    /// limits which messages are wanted.
    /// </summary>
    public Task<ServiceClientResult<ConversationResponse>> Get(string id, ConversationRange range) =>
        Ask<ConversationResponse>(
            "get",
            new()
            {
                Ids = id,
                Filters = new() { Attrs = ["messages", "unread"], Range = range },
            }
        );

    public Task<ServiceClientResult<SubscribedConversationsResponse>> GetSubscribedConversations() =>
        Ask<SubscribedConversationsResponse>(
            "getSubscribedConversations",
            new()
            {
                Filters = new()
                {
                    Attrs = ["lastMessage", "unread"],
                    PageNumber = 0,
                    PageSize = AllConversations,
                    Size = 50,
                },
            }
        );

    /// <summary>
    /// The filter asks for the messages in the answer, so the caller can bring its view up to date
    /// from it.
    /// </summary>
    public Task<ServiceClientResult<ConversationResponse>> Message(
        string id,
        string text,
        string locales,
        ConversationMessageMeta meta
    ) =>
        Ask<ConversationResponse>(
            "message",
            new()
            {
                Id = id,
                Text = text,
                ProfanityFilterLocales = locales,
                Meta = meta,
                Filters = new() { Attrs = ["messages"] },
            }
        );

    /// <summary>
    /// Sends only new meta for the message; its text isn't part of the request.
    /// </summary>
    public Task<ServiceClientResult<ConversationResponse>> EditMessage(
        string id,
        long messageId,
        ConversationMessageMeta meta
    ) =>
        Ask<ConversationResponse>(
            "editMessage",
            new()
            {
                Id = id,
                MessageId = messageId,
                Meta = meta,
            }
        );

    public Task<ServiceClientResult<ConversationResponse>> MarkRead(string id, long messageId) =>
        Ask<ConversationResponse>(
            "markRead",
            new()
            {
                Id = id,
                MessageId = messageId,
                Filters = new() { Attrs = ["unread"] },
            }
        );

    /// <summary>
    /// Takes single players or a whole list; called without any, it sends an empty list.
    /// </summary>
    public Task<ServiceClientResult<ConversationResponse>> IgnoreUsers(params IReadOnlyList<Pid> players) =>
        Ask<ConversationResponse>("ignoreUsers", new() { OffensiveVrids = players });

    public Task<ServiceClientResult<ConversationResponse>> AcknowledgeUsers(params IReadOnlyList<Pid> players) =>
        Ask<ConversationResponse>("acknowledgeUsers", new() { OffensiveVrids = players });

    public Task<ServiceClientResult<Dictionary<long, ConversationPreferencesResponse>>> GetUserPreferences() =>
        Ask<Dictionary<long, ConversationPreferencesResponse>>("getUserPreferences", new());

    /// <summary>
    /// The one way to the service for all commands. T must fit the JSON that the given command
    /// answers with, as nothing else checks the pair.
    /// </summary>
    private async Task<ServiceClientResult<T>> Ask<T>(string what, ConversationParams with)
    {
        var answer = await client.RequestString(
            $"conversation/{what}",
            WebMethod.Post,
            JsonConvert.SerializeObject(with, LexaJsonSerializer.ServerResponseSettings)
        );
        // The service explains its errors there, also those of answers that look like successes.
        var error = answer.Response?.GetHeader("ERROR-MESSAGE") ?? answer.Response?.GetHeader("ERROR-CATEGORY");
        // Either sign is enough: a failed request without a header has a null error text, and a
        // successful one with a header is still turned into a failure. Both become InternalError,
        // with the request, response and error info kept for the caller.
        if (!answer.IsSuccessful || !string.IsNullOrEmpty(error))
            return new(TransportError.InternalError, answer.Request, answer.Response, error, answer.ErrorInfo);
        // Catches only what the JSON reader throws about bad content; other exceptions go on to
        // the caller.
        try
        {
            return new(LexaJsonSerializer.ReadResponse<T>(answer.ResponseValue!)!, answer.Request, answer.Response);
        }
        catch (JsonException e)
        {
            return new(TransportError.CouldNotDeserializeResponse, answer.Request, answer.Response, e.Message);
        }
    }
}
