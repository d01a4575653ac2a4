using Microsoft.AspNetCore.Http;
using Microsoft.Net.Http.Headers;

namespace Lexaloo.Backend;

/// <summary>Sends a reply, or the part of it that was asked for.</summary>
internal static class ReplyWriter
{
    public static async Task Send(HttpContext http, Reply reply, DateTimeOffset now)
    {
        var response = http.Response;
        ReadOnlyMemory<byte> body = reply.Encode();
        response.StatusCode = reply.Status;
        response.ContentType = reply.ContentType;
        response.Headers.Date = now.ToString("R");
        foreach (var (name, value) in reply.Headers)
            response.Headers[name] = value;
        if (reply.Status == StatusCodes.Status200OK && FindPart(http.Request, body.Length) is var (start, end))
        {
            response.StatusCode = StatusCodes.Status206PartialContent;
            response.Headers.ContentRange = $"bytes {start}-{end - 1}/{body.Length}";
            body = body[start..end];
        }
        response.ContentLength = body.Length;
        if (!HttpMethods.IsHead(http.Request.Method))
            await response.Body.WriteAsync(body);
        await response.CompleteAsync();
    }

    /// <summary>A part that lies outside is left out, and all of the answer comes.</summary>
    private static (int Start, int End)? FindPart(HttpRequest request, int length)
    {
        if (
            !RangeHeaderValue.TryParse(request.Headers.Range.ToString(), out var range)
            || range is not { Unit.Value: "bytes", Ranges: { Count: 1 } ranges }
        )
            return null;
        return ranges.Single() is { From: >= 0 and var from, To: var to } && from < length && (to == null || to >= from)
            ? ((int)from, (int)Math.Min(to + 1 ?? length, length))
            : null;
    }
}
