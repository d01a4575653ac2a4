using System.IO.Compression;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Backend;

/// <summary>Keeps out web pages, which a browser on this machine would let ask too, and bodies without end.</summary>
internal static class Doorkeeper
{
    public const int LongestBody = 4 * 1024 * 1024;

    public static bool LetsIn(HttpRequest request) =>
        request.Host.Host is "127.0.0.1" or "localhost"
        && request.Host.Port == request.HttpContext.Connection.LocalPort
        && !request.Headers.ContainsKey("Origin")
        && (!request.Headers.TryGetValue("Sec-Fetch-Site", out var site) || site == "none");

    /// <exception cref="BadHttpRequestException">It is too long, or badly packed.</exception>
    public static async Task<byte[]> ReadBody(HttpRequest request)
    {
        var isPacked = request.Headers.ContentEncoding == "gzip";
        await using var source = isPacked ? new GZipStream(request.Body, CompressionMode.Decompress) : request.Body;
        using var body = new MemoryStream();
        var buffer = new byte[16 * 1024];
        try
        {
            while (await source.ReadAsync(buffer) is var count and > 0)
            {
                if (body.Length + count > LongestBody)
                    throw new BadHttpRequestException("The body is too long.", StatusCodes.Status413PayloadTooLarge);
                body.Write(buffer, 0, count);
            }
        }
        catch (InvalidDataException e)
        {
            throw new BadHttpRequestException("The body can't be unpacked.", e);
        }
        return body.ToArray();
    }
}
