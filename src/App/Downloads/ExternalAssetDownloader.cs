using System.Collections.Concurrent;
using Brisko.Core.Net;

namespace Lexaloo.App;

/// <summary>Fetches pictures from anywhere. An address that says there is none isn't asked again in this run.</summary>
public sealed class ExternalAssetDownloader(WebClientBase webClient)
{
    private const int MaxConcurrentDownloads = 20;

    private static readonly string[] AcceptedImageTypes = ["image/png", "image/jpg", "image/jpeg", "image/svg+xml"];

    private readonly SemaphoreSlim _turns = new(MaxConcurrentDownloads);
    private readonly ConcurrentDictionary<Uri, int> _broken = [];
    private (string Address, byte[] Picture)? _sent;

    /// <summary>This device has just sent it there, and needn't ask for it, in whatever size.</summary>
    public void Keep(Uri uri, byte[] picture) => _sent = (AddressOf(uri), picture);

    /// <exception cref="IOException">There is no picture; the message says why.</exception>
    public async Task<byte[]> DownloadTexture(Uri uri)
    {
        if (_sent is { } sent && sent.Address == AddressOf(uri))
            return sent.Picture;
        await _turns.WaitAsync();
        try
        {
            return await Download(uri);
        }
        finally
        {
            _turns.Release();
        }
    }

    private static string AddressOf(Uri uri) => uri.GetLeftPart(UriPartial.Path);

    private async Task<byte[]> Download(Uri uri)
    {
        if (_broken.TryGetValue(uri, out var code))
            throw new IOException($"{uri} answered {code} before");
        if (uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)
            throw new IOException($"{uri} doesn't lead to the network");
        using var request = webClient.CreateRequest(WebMethod.Get, uri.AbsoluteUri);
        var result = request is null ? null : await request.Send();
        if (result?.Response?.Status is { } status and (403 or 404))
            _broken[uri] = status;
        if (result is not { IsSuccessful: true, Response: { Bytes.Length: > 0 } response })
            throw new IOException($"{uri} answers {result?.Response?.Status}: {result?.ErrorInfo?.Message}");
        var type = response.GetHeader("Content-Type")?.Split(';')[0].Trim();
        if (!AcceptedImageTypes.Contains(type, StringComparer.OrdinalIgnoreCase))
            throw new IOException($"{uri} answers with {type}, which isn't a picture");
        return response.Bytes;
    }
}
