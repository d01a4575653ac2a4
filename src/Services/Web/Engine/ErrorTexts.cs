/*
 * Translates the error text of a failed transfer into a WebError and a flag that says whether to
 * repeat the transfer. Interpret tries three tables in turn: a number before the first comma, the
 * whole text, then the beginning of the text. The first hit decides, and a text that none of them
 * knows is an unknown error without repetition. TransferErrors writes texts for these tables, so
 * the wording on both sides has to agree.
 */
using System.Collections.Frozen;
using Brisko.Core.Util;

namespace Brisko.Core.Net.Engine;

/// <summary>What the error texts of the platforms mean, and whether a request repeats its transfer after them.</summary>
internal static class ErrorTexts
{
    /// <summary>
    /// A code and a sentence for the same trouble may be judged differently: -1003 is repeated,
    /// while the sentence about a hostname that could not be found, in ByText, is not.
    /// </summary>
    private static readonly FrozenDictionary<NSURLError, (WebError, bool)> ByCode = new Dictionary<
        NSURLError,
        (WebError, bool)
    >
    {
        [NSURLError.NSURLErrorBadURL] = (WebError.BadRequest, false),
        [NSURLError.NSURLErrorTimedOut] = (WebError.Timeout, false),
        [NSURLError.NSURLErrorUnsupportedURL] = (WebError.BadRequest, false),
        [NSURLError.NSURLErrorCannotFindHost] = (WebError.NoDns, true),
        [NSURLError.NSURLErrorCannotConnectToHost] = (WebError.NoInternet, true),
        [NSURLError.NSURLErrorNetworkConnectionLost] = (WebError.NoInternet, true),
        [NSURLError.NSURLErrorDNSLookupFailed] = (WebError.NoDns, true),
        [NSURLError.NSURLErrorResourceUnavailable] = (WebError.UnknownError, true),
        [NSURLError.NSURLErrorNotConnectedToInternet] = (WebError.NoInternet, true),
        [NSURLError.NSURLErrorUserCancelledAuthentication] = (WebError.UnknownError, true),
        [NSURLError.NSURLErrorUserAuthenticationRequired] = (WebError.UnknownError, true),
        [NSURLError.NSURLErrorSecureConnectionFailed] = (WebError.SslError, true),
        [NSURLError.NSURLErrorServerCertificateHasBadDate] = (WebError.SslError, true),
        [NSURLError.NSURLErrorServerCertificateUntrusted] = (WebError.SslError, true),
        [NSURLError.NSURLErrorServerCertificateHasUnknownRoot] = (WebError.SslError, true),
        [NSURLError.NSURLErrorServerCertificateNotYetValid] = (WebError.SslError, true),
        [NSURLError.NSURLErrorClientCertificateRejected] = (WebError.SslError, true),
    }.ToFrozenDictionary();

    /// <summary>
    /// Matches the whole text, letter case and full stop included. Several keys are written word
    /// for word by TransferErrors; changing one there alone would turn it into an unknown error
    /// that isn't repeated.
    /// </summary>
    private static readonly FrozenDictionary<string, (WebError, bool)> ByText = new Dictionary<string, (WebError, bool)>
    {
        ["A server with the specified hostname could not be found."] = (WebError.NoDns, false),
        ["No internet connection found."] = (WebError.NoInternet, false),
        ["The Internet connection appears to be offline."] = (WebError.NoInternet, false),
        ["Network is unreachable"] = (WebError.NoInternet, false),
        ["Cannot resolve destination host"] = (WebError.NoInternet, false),
        ["timeout exceeded"] = (WebError.Timeout, false),
        ["Request timeout"] = (WebError.Timeout, false),
        ["The network connection was lost."] = (WebError.NetworkingError, true),
        ["Cannot connect to destination host."] = (WebError.UnknownError, true),
        ["An SSL error has occurred and a secure connection to the server cannot be made."] = (
            WebError.UnknownError,
            true
        ),
    }.ToFrozenDictionary();

    /// <summary>
    /// For texts that go on with details such as a host name. They are tried from the top, and the
    /// first that fits wins.
    /// </summary>
    private static readonly (string Beginning, (WebError, bool) Meaning)[] ByBeginning =
    [
        ("Could not resolve host:", (WebError.NoDns, false)),
        ("Resolving host timed out:", (WebError.NoDns, false)),
        ("java.net.UnknownHostException:", (WebError.NoDns, false)),
        ("java.net.NoRouteToHostException:", (WebError.NoInternet, false)),
        ("java.net.SocketTimeoutException:", (WebError.Timeout, false)),
        ("javax.net.ssl.SSLHandshakeException:", (WebError.UnknownError, true)),
        ("javax.net.ssl.SSLException: SSL handshake", (WebError.UnknownError, true)),
    ];

    /// <summary>
    /// For example, "-1200,An SSL error has occurred…" is found by its code and gives SslError,
    /// repeated; the same sentence without the number is found in ByText and gives UnknownError,
    /// also repeated.
    /// </summary>
    public static (WebError Error, bool IsRepeated) Interpret(string? error)
    {
        // No text means no error, which is why None comes back here and not UnknownError.
        if (string.IsNullOrEmpty(error))
            return (WebError.None, false);
        // The known codes all lie below -1, so a text without a number, read as -1, goes on to the
        // tables of texts. A code below -1 that ByCode lacks ends here as an unknown error,
        // without a look at its text.
        if (ParseCode(error) is var code and < NSURLError.NSURLErrorUnknown)
            return ByCode.GetValueOrDefault(code, (WebError.UnknownError, false));
        if (ByText.TryGetValue(error, out var meaning))
            return meaning;
        foreach (var (beginning, meaningOfAll) in ByBeginning)
            if (error.StartsWith(beginning, StringComparison.Ordinal))
                return meaningOfAll;
        return (WebError.UnknownError, false);
    }

    /// <summary>The number before the first comma; -1 when there is none.</summary>
    private static NSURLError ParseCode(string error) =>
        error.IndexOf(',') is var comma and >= 0
            ? (NSURLError)StringUtil.ParseInt(error[..comma], (int)NSURLError.NSURLErrorUnknown)
            : NSURLError.NSURLErrorUnknown;
}
