using Brisko.Core.JsonUtil;
using Brisko.Core.Net;
using Brisko.Core.QLogger;

namespace Brisko.Plenk.Services.Common;

/// <summary>
/// The way to every back end: requests under the address of the settings, in the name of the player who is logged in.
/// Whatever goes wrong is in the result. Whoever gives no session or settings for a request means the client's own.
/// </summary>
public abstract class ServiceClientBase : IDisposable
{
    /// <summary>Raised once for each session that the back end no longer accepts; the player must log in again.</summary>
    public abstract event EventHandler? SessionExpired;

    /// <summary>Raised whenever a session with a token is there, so also after each new token.</summary>
    public abstract event EventHandler? Ready;

    public abstract ServicesSettings Settings { get; }

    /// <summary>Null while nobody is logged in.</summary>
    public abstract ServiceSession? Session { get; }

    public abstract bool HasUserAuth { get; }

    /// <summary>Whether requests are made in the name of the app instead of a player.</summary>
    public virtual bool HasInternalAuth => false;

    /// <summary>Completes with the first session that has a token.</summary>
    public abstract Task WaitForReady();

    public abstract void SetSession(ServiceSession? session);

    /// <summary>Names this start of the app in every request.</summary>
    public abstract void SetQtAppLoadId(long? appLoadId);

    /// <param name="uri">The path under the address of the settings.</param>
    /// <param name="request">The body as JSON.</param>
    public abstract Task<ServiceClientResult<string>> RequestString(
        string uri,
        WebMethod method,
        string? request = null,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null,
        IReadOnlyDictionary<string, string>? headers = null
    );

    /// <summary>Without the session, and without a look at whether it has expired.</summary>
    public abstract Task<ServiceClientResult<string>> SimpleRequestString(
        string uri,
        WebMethod method,
        string? jsonStr = null,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null
    );

    public Task<ServiceClientResult<string>> RequestString(
        string uri,
        WebMethod method,
        Dictionary<string, object?>? requestParams,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null,
        IReadOnlyDictionary<string, string>? headers = null
    ) =>
        Serialized(requestParams, json => RequestString(uri, method, json, overrideSession, overrideSettings, headers));

    public Task<ServiceClientResult<string>> SimpleRequestString(
        string uri,
        WebMethod method,
        Dictionary<string, object?>? requestParams,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null
    ) => Serialized(requestParams, json => SimpleRequestString(uri, method, json, headers, overrideSettings));

    /// <summary>For answers that are JSON objects.</summary>
    public async Task<ServiceClientResult<Dictionary<string, object?>>> RequestJson(
        string uri,
        WebMethod method,
        Dictionary<string, object?>? requestParams = null,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null,
        IReadOnlyDictionary<string, string>? headers = null
    )
    {
        var answer = await RequestString(uri, method, requestParams, overrideSession, overrideSettings, headers);
        if (!answer.IsSuccessful)
            return new(answer.ErrorInfo!, answer.Request, answer.Response, answer.IsRetryable);
        return Json.Deserialize(answer.ResponseValue) is Dictionary<string, object?> json
            ? new(json, answer.Request, answer.Response)
            : new(TransportError.CouldNotDeserializeResponse, answer.Request, answer.Response);
    }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);

    private static Task<ServiceClientResult<string>> Serialized(
        Dictionary<string, object?>? requestParams,
        Func<string?, Task<ServiceClientResult<string>>> request
    )
    {
        string? json;
        try
        {
            json = requestParams == null ? null : Json.Serialize(requestParams);
        }
        catch (Exception e)
        {
            Log<ServiceClientBase>.Error(e, "Request param serialization error");
            return Task.FromResult(
                new ServiceClientResult<string>(TransportError.CouldNotSerializeRequest, null, null)
            );
        }
        return request(json);
    }
}
