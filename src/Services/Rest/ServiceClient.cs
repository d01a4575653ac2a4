using System.IO.Compression;
using System.Text;
using Brisko.Core.ErrorHandling;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

public partial class ServiceClient(WebClientBase webClient, ServicesSettings settings, DeviceInfoBase deviceInfo)
    : ServiceClientBase
{
    private static readonly Dictionary<string, string> NoHeaders = [];

    private int _currentRequestId;
    private long? _qtAppLoadId;
    private bool _disposed;

    public override ServicesSettings Settings => settings;

    public override void SetQtAppLoadId(long? appLoadId) => _qtAppLoadId = appLoadId;

    public override async Task<ServiceClientResult<string>> RequestString(
        string uri,
        WebMethod method,
        string? request = null,
        ServiceSession? overrideSession = null,
        ServicesSettings? overrideSettings = null,
        IReadOnlyDictionary<string, string>? headers = null
    )
    {
        // A copy: the caller's map may serve for the next player's requests too.
        var allHeaders = new Dictionary<string, string>(headers ?? NoHeaders, StringComparer.OrdinalIgnoreCase)
        {
            ["app-id"] = (overrideSettings ?? settings).BriskoAppId,
        };
        if (HasInternalAuth)
            allHeaders["auth-type"] = "app";
        else if ((overrideSession ?? _session) is { HasToken: true } player)
        {
            allHeaders["Authorization"] = $"token {player.Token}";
            allHeaders["network-id"] = StringUtil.ToStringInvariant((int)player.Snid);
        }

        var requestId = _currentRequestId;
        var result = await SimpleRequestString(uri, method, request, allHeaders, overrideSettings);
        if (overrideSession == null)
            NoticeExpiry(requestId, result.Response);
        return result;
    }

    public override Task<ServiceClientResult<string>> SimpleRequestString(
        string uri,
        WebMethod method,
        string? jsonStr = null,
        IReadOnlyDictionary<string, string>? headers = null,
        ServicesSettings? overrideSettings = null
    )
    {
        var checks = new MultiPreconditions();
        checks.False(_disposed, "disposed");
        checks.NotNull(uri, "uri");
        var requestSettings = overrideSettings ?? settings;
        var path = uri is ['/', .. var rest] ? rest : uri;
        if (!checks.IsSuccessful || CreateRequest(path, method, jsonStr, headers, requestSettings) is not { } request)
            return Task.FromResult(
                new ServiceClientResult<string>(
                    TransportError.PreconditionFailed,
                    null,
                    null,
                    "Service Client is disposed or uri is null"
                )
            );

        return Send(request, Secrets.HideInUrl(path), requestSettings);
    }

    private WebRequestBase? CreateRequest(
        string path,
        WebMethod method,
        string? json,
        IReadOnlyDictionary<string, string>? headers,
        ServicesSettings requestSettings
    )
    {
        var body = method == WebMethod.Get || json == null ? null : Encoding.UTF8.GetBytes(json);
        var compressed = body?.Length >= requestSettings.MinimumCompressionLength ? Compress(body) : null;
        var isCompressed = compressed?.Length < body?.Length;

        var request = webClient.CreateRequest(
            method,
            requestSettings.BriskoServiceUrl + path,
            isCompressed ? compressed : body
        );
        if (request == null)
            return null;
        if (body != null)
            request.Headers["Content-Type"] = "application/json";
        foreach (var (name, value) in headers ?? NoHeaders)
            request.Headers[name] = value;
        if (isCompressed)
        {
            if (request.Headers.ContainsKey("Content-Encoding"))
                Log<ServiceClient>.Warn("Overwriting the provided Content-Encoding headers with gzip.");
            request.Headers["Content-Encoding"] = "gzip";
        }
        request.Headers.TryAdd("app-id", requestSettings.BriskoAppId);
        request.Headers["client-id"] = StringUtil.ToStringInvariant((int)deviceInfo.ClientId);
        request.Headers["device-id"] = deviceInfo.DeviceUniqueIdentifier;
        if (_qtAppLoadId is { } appLoadId)
            request.Headers["Qt-App-Load-Id"] = StringUtil.ToStringInvariant(appLoadId);
        return request;
    }

    private static byte[] Compress(byte[] body)
    {
        var output = new MemoryStream();
        using (var gzip = new GZipStream(output, CompressionMode.Compress))
            gzip.Write(body);
        return output.ToArray();
    }

    private Task<ServiceClientResult<string>> Send(
        WebRequestBase request,
        string path,
        ServicesSettings requestSettings
    )
    {
        var requestId = _currentRequestId++;
        var answer = new TaskCompletionSource<ServiceClientResult<string>>();
        var dispatcher = requestSettings.ThreadDispatcher;
        Log<ServiceClient>.Info(
            "Request #{2} - Service Call to {0}: {1}",
            path,
            () => LoggableRecords.Describe(request),
            requestId
        );
        request
            .Send()
            .CallbackWithTimeout(
                (sending, timedOut) =>
                {
                    if (dispatcher is { IsDisposed: false })
                        dispatcher.Invoke(() => Complete(sending, timedOut));
                    else
                        Complete(sending, timedOut);
                },
                requestSettings.ServiceTimeoutTimeSpan,
                dispatcher
            );
        return answer.Task;

        void Complete(Task<WebResult> sending, bool timedOut)
        {
            if (timedOut)
            {
                Log<ServiceClient>.Info("Response #{1} - Service Call to {0} timed out.", path, requestId);
                answer.SetResult(new(TransportError.Timeout, request, null, isRetryable: true));
            }
            else if (sending.IsCanceled)
            {
                Log<ServiceClient>.Info("Response #{1} - Service Call to {0} was canceled.", path, requestId);
                answer.SetResult(new(TransportError.Unknown, request, null, "Web request canceled."));
            }
            else if (sending.Exception?.InnerException is { } exception)
            {
                const string message = "Response #{1} - Service Call to {0} resulted in an exception.";
                Log<ServiceClient>.Info(exception, message, path, requestId);
                answer.SetException(exception);
            }
            else
            {
                Log<ServiceClient>.Info(
                    "Response #{2} - Service Call to {0} completed: {1}",
                    path,
                    () => LoggableRecords.Describe(sending.Result.Response),
                    requestId
                );
                answer.SetResult(ToServiceResult(sending.Result));
            }
        }
    }

    private ServiceClientResult<string> ToServiceResult(WebResult result)
    {
        var text = result.Response?.Text;
        if (result.IsSuccessful && (text != null || settings.AllowNullHttpResponses))
            return new(text!, result.Request, result.Response);
        return new(
            TransportError.InternalError,
            result.Request,
            result.Response,
            result.IsSuccessful
                ? "Response text is null, which is not allowed by ServicesSettings."
                : "Web request error.",
            result.ErrorInfo,
            result.IsRetryable
        );
    }
}
