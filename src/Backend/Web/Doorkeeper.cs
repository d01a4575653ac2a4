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

    /// <summary>All that clients send day by day is shorter, photos too, and so never waits for the room.</summary>
    public const int LongestSmallBody = 256 * 1024;

    public const int MostLargeBodies = 8;

    /// <summary>On this machine a body comes at once. Who sends it bit by bit keeps others from the room.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    private readonly SemaphoreSlim _room = new(MostLargeBodies);

    public static bool LetsIn(HttpRequest request) =>
        request.Host.Host is "127.0.0.1" or "localhost"
        && request.Host.Port == request.HttpContext.Connection.LocalPort
        && !request.Headers.ContainsKey("Origin")
        && (!request.Headers.TryGetValue("Sec-Fetch-Site", out var site) || site == "none");

    /// <param name="answer">Gets the body, unpacked when all of it has come.</param>
    /// <exception cref="BadHttpRequestException">It is too long, or badly packed.</exception>
    public async Task<T> Read<T>(HttpRequest request, Func<byte[], Task<T>> answer)
    {
        var isLarge = false;
        try
        {
            var body = await ReadAll(request.Body);
            return await answer(request.Headers.ContentEncoding == "gzip" ? await Unpack(body) : body);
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
            using var patience = new CancellationTokenSource(Timeout.InfiniteTimeSpan, clock);
            var buffer = new byte[16 * 1024];
            while (await ReadSome(source, buffer, patience.Token) is var count and > 0)
            {
                if (body.Length + count > LongestBody)
                    throw new BadHttpRequestException("The body is too long.", StatusCodes.Status413PayloadTooLarge);
                if (!isLarge && body.Length + count > LongestSmallBody)
                {
                    await _room.WaitAsync();
                    isLarge = true;
                    patience.CancelAfter(Patience);
                }
                body.Write(buffer, 0, count);
            }
            return body.ToArray();
        }

        static async Task<int> ReadSome(Stream source, byte[] buffer, CancellationToken stop)
        {
            try
            {
                return await source.ReadAsync(buffer, stop);
            }
            catch (OperationCanceledException e) when (stop.IsCancellationRequested)
            {
                throw new BadHttpRequestException("The rest doesn't come.", StatusCodes.Status408RequestTimeout, e);
            }
        }
    }
}
