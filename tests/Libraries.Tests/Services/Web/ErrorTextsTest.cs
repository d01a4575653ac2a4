/*
 * Checks how the remains of a failed transfer become a WebError and a decision about repeating it.
 * The first test feeds platform texts straight to the interpreter; the second starts from .NET
 * exceptions, which TransferErrors.Describe first turns into a code and a text. The third hands
 * finished outcomes to GetResult and looks at status, error and retry flag together.
 */
using System.Net.Sockets;
using Brisko.Core.Net;
using Brisko.Core.Net.Engine;

namespace Lexaloo.Tests.Services.Web;

/// <summary>What the platforms' texts mean.</summary>
public class ErrorTextsTest
{
    /// <summary>
    /// Kind and repetition are decided separately: -1009 and "Network is unreachable" are both
    /// NoInternet, but only the first is repeated, and of the unknown errors -1012 is repeated
    /// while -2000 is not.
    /// </summary>
    [Theory]
    [InlineData(null, WebError.None, false)]
    [InlineData("-1009,The Internet connection appears to be offline.", WebError.NoInternet, true)]
    [InlineData("-1001,The request timed out.", WebError.Timeout, false)]
    [InlineData("-1203,The certificate has an unknown root.", WebError.SslError, true)]
    [InlineData("-1100,No such file", WebError.UnknownError, false)]
    [InlineData("-1012,", WebError.UnknownError, true)]
    [InlineData("-2000,", WebError.UnknownError, false)]
    [InlineData("Network is unreachable", WebError.NoInternet, false)]
    [InlineData("java.net.UnknownHostException: Unable to resolve host", WebError.NoDns, false)]
    [InlineData("javax.net.ssl.SSLHandshakeException: Connection closed by peer", WebError.UnknownError, true)]
    [InlineData("The network connection was lost.", WebError.NetworkingError, true)]
    [InlineData("Cannot connect to destination host.", WebError.UnknownError, true)]
    [InlineData("Words, just words", WebError.UnknownError, false)]
    public void A_text_tells_the_error_and_whether_to_try_again(string? text, WebError error, bool isRepeated)
    {
        Assert.Equal(error, ErrorTexts.Interpret(text).Error);
        Assert.Equal(isRepeated, EngineWebRequest.IsRetryableLowLevelNetworkError(new TransferOutcome(Error: text)));
    }

    [Theory]
    [InlineData(HttpRequestError.NameResolutionError, SocketError.TryAgain, WebError.NoInternet, false)]
    [InlineData(HttpRequestError.NameResolutionError, SocketError.HostNotFound, WebError.NoDns, false)]
    [InlineData(HttpRequestError.ConnectionError, SocketError.NetworkUnreachable, WebError.NoInternet, false)]
    [InlineData(HttpRequestError.ConnectionError, SocketError.ConnectionRefused, WebError.UnknownError, true)]
    [InlineData(HttpRequestError.Unknown, SocketError.ConnectionReset, WebError.NetworkingError, true)]
    public void A_phone_without_a_network_is_told_from_a_server_that_is_gone(
        HttpRequestError request,
        SocketError socket,
        WebError error,
        bool isRepeated
    )
    {
        // The socket error lies two levels deep, below an IOException, and has to be found there:
        // both name resolution rows share one request error, and only TryAgain or HostNotFound
        // separates NoInternet from NoDns.
        var exception = new HttpRequestException(request, inner: new IOException("", new SocketException((int)socket)));

        var (code, text) = TransferErrors.Describe(exception);

        Assert.Equal(error, ErrorTexts.Interpret(text).Error);
        var outcome = new TransferOutcome(Error: text, RequestError: code);
        Assert.Equal(isRepeated, EngineWebRequest.IsRetryableLowLevelNetworkError(outcome));
    }

    /// <summary>
    /// With code 0 the status is taken from the status line (503) or from the number that begins
    /// the text (404). A text can also outweigh a good status: 200 with "Request timeout" stays 200
    /// but counts as a retryable Timeout.
    /// </summary>
    [Theory]
    [InlineData(0, "HTTP/1.1 503 Service Unavailable", null, 503, WebError.Status, true)]
    [InlineData(0, null, "404: not here", 404, WebError.Status, false)]
    [InlineData(200, null, "Request timeout", 200, WebError.Timeout, true)]
    [InlineData(500, null, null, 500, WebError.Status, false)]
    [InlineData(1000, null, "odd", 1000, WebError.Status, false)]
    [InlineData(0, null, "odd", 0, WebError.UnknownError, false)]
    public void A_status_is_looked_for_where_platforms_leave_it(
        int code,
        string? statusLine,
        string? text,
        int status,
        WebError error,
        bool isRetryable
    )
    {
        var headers = new Dictionary<string, string>();
        if (statusLine != null)
            headers["STATUS"] = statusLine;
        // Never sent; it only serves to call GetResult on a made-up outcome.
        using var request = new EngineWebRequest(WebMethod.Get, "https://x", null, new NetSettings(), null!);

        var result = request.GetResult(new TransferOutcome(code, headers, [65], text));

        Assert.Equal((status, error), (result.Response!.Status, result.ErrorInfo!.Error.ErrorType));
        Assert.Equal(isRetryable, result.IsRetryable);
        // Byte 65 is "A". It is offered as text only for statuses above 399, so 503 gives "A", but
        // 200 and 0 give null.
        Assert.Equal(status > 399 ? "A" : null, result.Response.Text);
    }
}
