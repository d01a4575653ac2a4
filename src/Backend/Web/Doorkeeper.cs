using System.IO.Compression;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Backend;

/// <summary>
/// Keeps out web pages, which a browser on this machine would let ask too, and bodies without end. Only a few large ones
/// are in memory at once: anybody may begin some hundreds.
/// </summary>
internal sealed class Doorkeeper(TimeProvider clock)
{
    public const int LongestBody = 4 * 1024 * 1024;
    public const int LongestSmallBody = 64 * 1024;
    public const int MostLargeBodies = 8;

    /// <summary>On this machine all of a body comes at once. Who holds it back keeps others from the room.</summary>
    private static readonly TimeSpan LongestPause = TimeSpan.FromSeconds(1);

    private readonly SemaphoreSlim _room = new(MostLargeBodies);

    public static bool LetsIn(HttpRequest request) =>
        request.Host.Host is "127.0.0.1" or "localhost"
        && request.Host.Port == request.HttpContext.Connection.LocalPort
        && !request.Headers.ContainsKey("Origin")
        && (!request.Headers.TryGetValue("Sec-Fetch-Site", out var site) || site == "none");

    /// <param name="answer">Gets the body, unpacked when all of it has come.</param>
    /// <exception cref="BadHttpRequestException">It is too long, or badly packed.</exception>
    public async Task<T> Read<T>(HttpRequest request, Func<byte[], T> answer)
    {
        var isLarge = false;
        try
        {
            var body = await ReadAll(request.Body);
            return answer(request.Headers.ContentEncoding == "gzip" ? await Unpack(body) : body);
        }
        finally
        {
            if (isLarge)
                _room.Release();
        }

        async Task<byte[]> Unpack(byte[] packed)
        {
            try
            {
                return await ReadAll(new GZipStream(new MemoryStream(packed), CompressionMode.Decompress));
            }
            catch (InvalidDataException e)
            {
                throw new BadHttpRequestException("The body can't be unpacked.", e);
            }
        }

        async Task<byte[]> ReadAll(Stream source)
        {
            using var body = new MemoryStream();
            var buffer = new byte[16 * 1024];
            while (await ReadSome(source, buffer) is var count and > 0)
            {
                if (body.Length + count > LongestBody)
                    throw new BadHttpRequestException("The body is too long.", StatusCodes.Status413PayloadTooLarge);
                if (!isLarge && body.Length + count > LongestSmallBody)
                {
                    await _room.WaitAsync();
                    isLarge = true;
                }
                body.Write(buffer, 0, count);
            }
            return body.ToArray();
        }

        async Task<int> ReadSome(Stream source, byte[] buffer)
        {
            if (!isLarge)
                return await source.ReadAsync(buffer);
            using var patience = new CancellationTokenSource(LongestPause, clock);
            try
            {
                return await source.ReadAsync(buffer, patience.Token);
            }
            catch (OperationCanceledException e) when (patience.IsCancellationRequested)
            {
                throw new BadHttpRequestException("The rest doesn't come.", StatusCodes.Status408RequestTimeout, e);
            }
        }
    }
}
