using System.Collections.Frozen;
using System.Text.RegularExpressions;
using Brisko.Core.Util;

namespace Brisko.Core.Net.Engine;

// From what a transfer says of itself to what callers are told.
public sealed partial class EngineWebRequest
{
    private static readonly string[] urlsWithEscapedChars = ["guild/search"];

    private static readonly char[] allEscapedUriChars = ['[', ']', ':', '"', ','];

    // Any other code that is below -1 is an unknown error.
    private static readonly FrozenDictionary<NSURLError, WebError> errorsByCode = new Dictionary<NSURLError, WebError>
    {
        [NSURLError.NSURLErrorClientCertificateRejected] = WebError.SslError,
        [NSURLError.NSURLErrorServerCertificateNotYetValid] = WebError.SslError,
        [NSURLError.NSURLErrorServerCertificateHasUnknownRoot] = WebError.SslError,
        [NSURLError.NSURLErrorServerCertificateUntrusted] = WebError.SslError,
        [NSURLError.NSURLErrorServerCertificateHasBadDate] = WebError.SslError,
        [NSURLError.NSURLErrorSecureConnectionFailed] = WebError.SslError,
        [NSURLError.NSURLErrorNotConnectedToInternet] = WebError.NoInternet,
        [NSURLError.NSURLErrorNetworkConnectionLost] = WebError.NoInternet,
        [NSURLError.NSURLErrorCannotConnectToHost] = WebError.NoInternet,
        [NSURLError.NSURLErrorDNSLookupFailed] = WebError.NoDns,
        [NSURLError.NSURLErrorCannotFindHost] = WebError.NoDns,
        [NSURLError.NSURLErrorUnsupportedURL] = WebError.BadRequest,
        [NSURLError.NSURLErrorBadURL] = WebError.BadRequest,
        [NSURLError.NSURLErrorTimedOut] = WebError.Timeout,
    }.ToFrozenDictionary();

    private static readonly FrozenSet<NSURLError> repeatedCodes =
    [
        NSURLError.NSURLErrorClientCertificateRejected,
        NSURLError.NSURLErrorServerCertificateNotYetValid,
        NSURLError.NSURLErrorServerCertificateHasUnknownRoot,
        NSURLError.NSURLErrorServerCertificateUntrusted,
        NSURLError.NSURLErrorServerCertificateHasBadDate,
        NSURLError.NSURLErrorSecureConnectionFailed,
        NSURLError.NSURLErrorUserAuthenticationRequired,
        NSURLError.NSURLErrorUserCancelledAuthentication,
        NSURLError.NSURLErrorNotConnectedToInternet,
        NSURLError.NSURLErrorResourceUnavailable,
        NSURLError.NSURLErrorDNSLookupFailed,
        NSURLError.NSURLErrorNetworkConnectionLost,
        NSURLError.NSURLErrorCannotConnectToHost,
        NSURLError.NSURLErrorCannotFindHost,
    ];

    private static readonly FrozenDictionary<string, WebError> errorsByText = new Dictionary<string, WebError>
    {
        ["A server with the specified hostname could not be found."] = WebError.NoDns,
        ["No internet connection found."] = WebError.NoInternet,
        ["The Internet connection appears to be offline."] = WebError.NoInternet,
        ["Network is unreachable"] = WebError.NoInternet,
        ["Cannot resolve destination host"] = WebError.NoInternet,
        ["timeout exceeded"] = WebError.Timeout,
        ["Request timeout"] = WebError.Timeout,
        [TransferErrors.ConnectionLost] = WebError.NetworkingError,
    }.ToFrozenDictionary();

    private static readonly (string Beginning, WebError Error)[] errorsByBeginning =
    [
        ("Could not resolve host:", WebError.NoDns),
        ("Resolving host timed out:", WebError.NoDns),
        ("java.net.UnknownHostException:", WebError.NoDns),
        ("java.net.NoRouteToHostException:", WebError.NoInternet),
        ("java.net.SocketTimeoutException:", WebError.Timeout),
    ];

    private static readonly FrozenSet<string> repeatedTexts =
    [
        TransferErrors.ConnectionLost,
        "An SSL error has occurred and a secure connection to the server cannot be made.",
        TransferErrors.CannotConnect,
    ];

    private static readonly string[] repeatedBeginnings =
    [
        "javax.net.ssl.SSLHandshakeException:",
        "javax.net.ssl.SSLException: SSL handshake",
    ];

    /// <summary>Some servers want characters escaped that a URL may hold as they are.</summary>
    internal static Uri GetAddress(Uri uri)
    {
        if (!urlsWithEscapedChars.Any(uri.ToString().Contains))
            return uri;
        var path = uri.PathAndQuery;
        foreach (var character in allEscapedUriChars)
            path = path.Replace(character.ToString(), Uri.HexEscape(character));
        return new Uri(uri.GetLeftPart(UriPartial.Authority) + path);
    }

    internal static WebError GetWebError(string? error)
    {
        if (string.IsNullOrEmpty(error))
            return WebError.None;
        if (ParseCode(error) is var code and < NSURLError.NSURLErrorUnknown)
            return errorsByCode.GetValueOrDefault(code, WebError.UnknownError);
        if (errorsByText.TryGetValue(error, out var known))
            return known;
        foreach (var (beginning, kind) in errorsByBeginning)
            if (error.StartsWith(beginning, StringComparison.Ordinal))
                return kind;
        return WebError.UnknownError;
    }

    /// <summary>Whether the request repeats the transfer by itself.</summary>
    internal static bool IsRetryableLowLevelNetworkError(TransferOutcome outcome)
    {
        if (outcome.Error is not { Length: > 0 } error)
            return false;
        if (ParseCode(error) is var code and not NSURLError.NSURLErrorUnknown)
            return repeatedCodes.Contains(code);
        return repeatedTexts.Contains(error)
            || outcome.RequestError
                is EngineWebRequestError.CannotConnectToHost
                    or EngineWebRequestError.SSLCannotConnect
            || repeatedBeginnings.Any(beginning => error.StartsWith(beginning, StringComparison.Ordinal));
    }

    internal WebResult GetResult(TransferOutcome outcome)
    {
        var status = Math.Max(outcome.ResponseCode > 0 ? outcome.ResponseCode : FindStatus(outcome), 0);
        var htmlStatus = HtmlStatusUtils.ToHtmlStatus(status);
        var error = GetWebError(outcome.Error);
        if (
            error == WebError.UnknownError
            || HtmlStatusUtils.ToHtmlStatusCategory(status)
                is HtmlStatusCategory.ClientError
                    or HtmlStatusCategory.ServerError
        )
        {
            if (htmlStatus is not (HtmlStatus.Ok or HtmlStatus.Empty))
                error = WebError.Status;
            else if (error == WebError.UnknownError && IsTimedOut)
                error = WebError.Timeout;
        }

        // Half a body is none, unless it explains an error.
        var body = status > 399 || string.IsNullOrEmpty(outcome.Error) ? outcome.Body : null;
        var response = new BasicWebResponse(status, null, body, outcome.Headers);
        var isRetryable =
            HtmlStatusUtils.IsRetryable(htmlStatus)
            || error
                is WebError.NetworkingError
                    or WebError.ProgressTimeout
                    or WebError.Timeout
                    or WebError.NoDns
                    or WebError.NoInternet;
        return error == WebError.None
            ? new WebResult(this, response)
            : new WebResult(this, response, isRetryable, error, outcome.Error);
    }

    /// <summary>Looks for the status in the status line that some platforms put among the headers, then in the error.</summary>
    private static int FindStatus(TransferOutcome outcome)
    {
        if (outcome.Headers?.GetValueOrDefault("STATUS") is { } line)
        {
            var match = StatusLine().Match(line);
            if (StringUtil.TryParseInvariant(match.Success ? match.Groups[1].Value : line, out int status))
                return status;
        }
        return outcome.Error is { Length: >= 5 } error && error[3] == ':' ? StringUtil.ParseInt(error[..3], 0) : 0;
    }

    /// <summary>The number before the first comma; -1 when there is none.</summary>
    private static NSURLError ParseCode(string error) =>
        error.IndexOf(',') is var comma and >= 0
            ? (NSURLError)StringUtil.ParseInt(error[..comma], (int)NSURLError.NSURLErrorUnknown)
            : NSURLError.NSURLErrorUnknown;

    [GeneratedRegex("HTTP.* ([0-9]+)")]
    private static partial Regex StatusLine();
}
