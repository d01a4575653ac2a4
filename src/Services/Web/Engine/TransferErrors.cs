/*
 * Sorts the exception that ended a transfer into an error code and a text. EngineWebRequestProxy
 * stores both in its outcome, and ErrorTexts later reads the text to choose a WebError and whether
 * to repeat. Fixed sentences must therefore match its tables, and texts that start with a number
 * and a comma are found by that code.
 */
using System.Net.Sockets;

namespace Brisko.Core.Net.Engine;

/// <summary>What the exceptions of <see cref="HttpClient"/> mean, as a code and in a text that requests know.</summary>
internal static class TransferErrors
{
    public static (EngineWebRequestError Code, string Text) Describe(Exception exception)
    {
        // HttpIOException is an IOException, not an HttpRequestException, so each needs its own
        // arm to yield its error.
        var request = exception switch
        {
            HttpRequestException http => http.HttpRequestError,
            HttpIOException http => http.HttpRequestError,
            _ => HttpRequestError.Unknown,
        };
        // The socket's error usually lies beneath several wrapping exceptions, hence the look at
        // the innermost one.
        var socket = (exception.GetBaseException() as SocketException)?.SocketErrorCode;
        // The first arm that fits wins, so narrow cases stand above broad ones. A ConnectionError
        // with NetworkUnreachable becomes "Network is unreachable", which ErrorTexts doesn't
        // repeat; with ConnectionRefused it falls to the next arm, whose text is repeated.
        return (request, socket, exception) switch
        {
            // Asking for a name without a network fails with "try again".
            (HttpRequestError.NameResolutionError, SocketError.TryAgain, _) => (
                EngineWebRequestError.CannotResolveHost,
                "Cannot resolve destination host"
            ),
            (HttpRequestError.NameResolutionError, _, _) => (
                EngineWebRequestError.CannotResolveHost,
                "A server with the specified hostname could not be found."
            ),
            (HttpRequestError.ConnectionError, SocketError.NetworkUnreachable or SocketError.NetworkDown, _) => (
                EngineWebRequestError.NoInternetConnection,
                "Network is unreachable"
            ),
            (HttpRequestError.ConnectionError or HttpRequestError.ProxyTunnelError, _, _) => (
                EngineWebRequestError.CannotConnectToHost,
                "Cannot connect to destination host."
            ),
            (HttpRequestError.SecureConnectionError, _, _) => (
                EngineWebRequestError.SSLCannotConnect,
                "-1200,An SSL error has occurred and a secure connection to the server cannot be made."
            ),
            (HttpRequestError.ConfigurationLimitExceeded, _, _) => (
                EngineWebRequestError.DataProcessingError,
                exception.Message
            ),
            (HttpRequestError.InvalidResponse, _, _) => (EngineWebRequestError.GenericHttpError, exception.Message),
            (_, _, NotSupportedException) => (EngineWebRequestError.UnsupportedProtocol, $"-1002,{exception.Message}"),
            (_, _, InvalidDataException) => (EngineWebRequestError.UnrecognizedContentEncoding, exception.Message),
            (HttpRequestError.ResponseEnded, _, _) or (_, not null, _) or (_, _, IOException) => (
                EngineWebRequestError.FailedToReceiveData,
                "The network connection was lost."
            ),
            _ => (EngineWebRequestError.Unknown, exception.Message),
        };
    }
}
