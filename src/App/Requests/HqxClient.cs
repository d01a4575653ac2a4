using System.Collections.Specialized;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>
/// The base of the clients of the game's back end. An operation says its path, what it asks with and what comes back; what
/// it says beyond that is what makes it special.
/// </summary>
/// <remarks>
/// A request's id is its verb and path, as in "get_users_matching_fbids". Parameters without a value are left out. The
/// hash tells apart requests that ask for different things, so that one of them doesn't pass for the other. What isn't a
/// Get changes something, and who has set that off by a tap sees that he waits for it, unless it goes Quietly.
/// </remarks>
public abstract class HqxClient(IQSRService service)
{
    protected QSRServiceSettings Settings => service.Settings;

    protected virtual string Server => Settings.HqxServer;

    protected virtual string Microservice => "hqx_monolith";

    protected Task<ServiceClientResult<T>> Get<T>(
        string path,
        (string Key, object? Value)[]? query = null,
        string? hash = null,
        string? id = null,
        Action<QSRRequest>? with = null
    ) => Send<T>(WebMethod.Get, path, null, query, hash, id, with);

    protected Task<ServiceClientResult<T>> Post<T>(
        string path,
        object? body = null,
        (string Key, object? Value)[]? query = null,
        string? hash = null,
        string? id = null,
        Action<QSRRequest>? with = null
    ) => Send<T>(WebMethod.Post, path, body, query, hash, id, with);

    protected Task<ServiceClientResult<T>> Put<T>(
        string path,
        object? body = null,
        (string Key, object? Value)[]? query = null,
        string? hash = null,
        string? id = null,
        Action<QSRRequest>? with = null
    ) => Send<T>(WebMethod.Put, path, body, query, hash, id, with);

    /// <summary>For what the player does: it is asked until there is an answer, and happens once.</summary>
    /// <param name="key">Of one that has been asked with it before.</param>
    /// <param name="latestOf">What it is about, when the latest one about that counts.</param>
    /// <param name="inTurn">Several that are done at once go out one after the other.</param>
    /// <param name="isPrivate">The body tells what no file may, such as an address. The deed never does.</param>
    /// <param name="isQuiet">He sees at once what comes of it, and doesn't wait.</param>
    protected static Action<QSRRequest> MustArrive(
        object deed,
        string? key = null,
        string? latestOf = null,
        bool inTurn = false,
        bool isPrivate = false,
        bool isQuiet = false
    ) =>
        request =>
        {
            request.IsQuiet = isQuiet;
            (request.Deed, request.LatestOf) = (deed, latestOf);
            (request.GoesInTurn, request.IsPrivate) = (inTurn, isPrivate);
            request.IdempotencyKey = key ?? request.IdempotencyKey;
        };

    /// <summary>For a change that the player sees at once, or that the game asks for by itself: he doesn't wait for it.</summary>
    protected static void Quietly(QSRRequest request) => request.IsQuiet = true;

    /// <summary>For the rarer methods.</summary>
    protected Task<ServiceClientResult<T>> Send<T>(
        WebMethod method,
        string path,
        object? body = null,
        (string Key, object? Value)[]? query = null,
        string? hash = null,
        string? id = null,
        Action<QSRRequest>? with = null
    )
    {
        id ??= $"{method.ToString().ToLowerInvariant()}_{path.Replace('/', '_')}";
        var request = new QSRRequest(id, Microservice, hash)
        {
            Service = Server,
            Method = path,
            Parameters = ToParameters(query ?? []),
            Data = body,
        };
        with?.Invoke(request);
        var answer = service.Send<T>(request, method);
        if (method != WebMethod.Get && !request.IsQuiet && !answer.IsCompleted)
            GameEventBus.Instance.Dispatch(new ChangeUnderWayEvent(answer));
        return answer;
    }

    private static NameValueCollection ToParameters((string Key, object? Value)[] query)
    {
        var parameters = new NameValueCollection();
        foreach (var (key, value) in query)
            if (value is not null)
                parameters.Add(key, ConvertInvariant.ToString(value));
        return parameters;
    }
}
