using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Fetches pictures, and keeps them on the device. Those that nobody shows any more stay in memory for a while, so that
/// they show at once in a list that is scrolled back.
/// </summary>
/// <param name="memoryOf">For how many bytes of unused pictures each cache has room.</param>
internal sealed class ExternalTextureProvider(
    ExternalAssetDownloader downloader,
    FilesCache files,
    Func<string, long> memoryOf
) : IContentProvider
{
    public const string OwnId = "remote picture";
    private const int BytesPerPixel = 4;

    // The longest unused first.
    private readonly List<(ContentLocation Location, Texture Texture)> _unused = [];

    public string Id => OwnId;

    public bool CanProvide(Type type, ContentLocation location) => type == typeof(Texture);

    public void Provide(ProvideRequest request)
    {
        var index = _unused.FindIndex(unused => unused.Location == request.Location);
        if (index < 0)
        {
            Fetch(request).DoNotAwait(Log<ExternalTextureProvider>.Instance);
            return;
        }
        request.Succeed(_unused[index].Texture);
        _unused.RemoveAt(index);
    }

    public void Release(ContentLocation location, object asset)
    {
        _unused.Add((location, (Texture)asset));
        var cache = CacheOf(location);
        var size = _unused.Where(unused => CacheOf(unused.Location) == cache).Sum(unused => SizeOf(unused.Texture));
        while (size > memoryOf(cache))
        {
            var oldest = _unused.FindIndex(unused => CacheOf(unused.Location) == cache);
            size -= SizeOf(_unused[oldest].Texture);
            _unused[oldest].Texture.Destroy();
            _unused.RemoveAt(oldest);
        }
    }

    private static string CacheOf(ContentLocation location) => ((RemotePicture)location.Data!).CacheId;

    private static long SizeOf(Texture texture) => (long)texture.Width * texture.Height * BytesPerPixel;

    // Frames go on while a picture is decoded.
    private static Task<Texture> Read(RemotePicture picture, byte[] bytes) =>
        Aside.Run(() => Texture.Read(picture.FileName, new MemoryStream(bytes), picture.MostPixels));

    private async Task Fetch(ProvideRequest request)
    {
        var picture = (RemotePicture)request.Location.Data!;
        try
        {
            request.Succeed(await ReadKept(picture) ?? await Download(picture));
        }
        catch (Exception e)
        {
            // Without a connection, and for who took the picture away, there is none: what shows it copes with that.
            Log<ExternalTextureProvider>.Warn("No picture {0}: {1}", picture.Uri, e.Message);
            request.GiveUp(e);
        }
    }

    private async Task<Texture?> ReadKept(RemotePicture picture)
    {
        var cache = files[picture.CacheId];
        if (cache is null || await cache.GetData(picture.FileName) is not { } bytes)
            return null;
        try
        {
            return await Read(picture, bytes);
        }
        catch (Exception e) when (e is InvalidDataException or FormatException)
        {
            Log<ExternalTextureProvider>.Warn("The kept picture {0} can't be shown: {1}", picture.Uri, e.Message);
            cache.TryDeleteFile(picture.FileName);
            return null;
        }
    }

    private async Task<Texture> Download(RemotePicture picture)
    {
        var bytes = await downloader.DownloadTexture(picture.Uri);
        var texture = await Read(picture, bytes);
        files[picture.CacheId]?.PutData(picture.FileName, bytes).DoNotAwait(Log<ExternalTextureProvider>.Instance);
        return texture;
    }
}
