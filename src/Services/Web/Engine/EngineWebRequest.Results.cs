using System.Text.RegularExpressions;
using Brisko.Core.Util;

namespace Brisko.Core.Net.Engine;

// From what a transfer says of itself to what callers are told.
public sealed partial class EngineWebRequest
{
    private static readonly string[] UrlsWithEscapedChars = ["guild/search"];

    private static readonly char[] AllEscapedUriChars = ['[', ']', ':', '"', ','];

    /// <summary>Some servers want characters escaped that a URL may hold as they are.</summary>
    internal static Uri GetAddress(Uri uri)
    {
        if (!UrlsWithEscapedChars.Any(uri.ToString().Contains))
            return uri;
        var path = uri.PathAndQuery;
        foreach (var character in AllEscapedUriChars)
            path = path.Replace(character.ToString(), Uri.HexEscape(character));
        return new Uri(uri.GetLeftPart(UriPartial.Authority) + path);
    }

    /// <summary>Whether the request repeats the transfer by itself.</summary>
    internal static bool IsRetryableLowLevelNetworkError(TransferOutcome outcome) =>
        ErrorTexts.Interpret(outcome.Error).IsRepeated
        || outcome.RequestError is EngineWebRequestError.CannotConnectToHost or EngineWebRequestError.SSLCannotConnect;

    internal WebResult GetResult(TransferOutcome outcome)
    {
        var status = Math.Max(outcome.ResponseCode > 0 ? outcome.ResponseCode : FindStatus(outcome), 0);
        var htmlStatus = HtmlStatusUtils.ToHtmlStatus(status);
        var error = ErrorTexts.Interpret(outcome.Error).Error;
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
        var (text, body) =
            status > 399 || string.IsNullOrEmpty(outcome.Error) ? (outcome.Text, outcome.Body) : (null, null);
        var response = new BasicWebResponse(status, text, body, outcome.Headers);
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

    [GeneratedRegex("HTTP.* ([0-9]+)")]
    private static partial Regex StatusLine();
}
