/*
 * Fetches pictures from a small web server inside the test and checks what is kept, refused or
 * replaced. A load goes through AssetManager and ExternalAssetManager to Answer, which notes the
 * requested path in _asked and sends _picture. Tests count the paths to tell a new request from a
 * picture taken out of memory or off the disk. Two fields steer the server and must be set before
 * the request: _picture is its content and _arrival holds it back.
 */
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.Ui;

public sealed class RemotePictureTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly List<string> _asked = [];
    private readonly TestApp _app;
    private Task _arrival = Task.CompletedTask;
    private byte[] _picture = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 10'/>"u8.ToArray();

    public RemotePictureTest()
    {
        _app = new TestApp(static table => table.AddRemotePictures(), Answer);
        // The result isn't needed, but the manager has to exist before the first load, which
        // reaches it through the static AssetManager.
        _app.Get<ExternalAssetManager>();
    }

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_badge_is_fetched_once_and_kept_on_the_device()
    {
        var badge = new ExternalTextureRef("early bird", TextureAssetType.Badge);
        var sprite = Load<Sprite>(badge);
        Assert.Equal((20, 10), (sprite.Result!.Texture.Width, sprite.Result.Texture.Height));
        Assert.Equal(["/content/pictures/badges/early%20bird.svg"], _asked);

        // At once, from memory.
        sprite.Release();
        Assert.True(AssetManager.LoadAssetAsync<Texture>(badge).IsDone);

        // From the disk, for the next run.
        var art = _app.Kit<FilesCache>()["Art"]!;
        // The handle may be done before the file is written, so this waits for it; a name ending
        // in .new doesn't count as finished.
        _app.Until(() =>
            Directory.Exists(art.FolderPath)
            && Directory.GetFiles(art.FolderPath) is [var file]
            && !file.EndsWith(".new", StringComparison.Ordinal)
        );
        // Without this the picture could still come from memory. The next manager starts with the
        // same folder and database, so a single request in all shows that the disk was read.
        _app.Get<ExternalAssetManager>().Dispose();
        using var next = new ExternalAssetManager(
            _app.Kit<IProtoDatabase>(),
            _app.Kit<FilesCache>(),
            new ExternalAssetDownloader(_app.Kit<WebClientBase>()),
            new(_app.BackEnd.Address),
            build: ""
        );
        Assert.Equal(20, Load<Texture>(badge).Result!.Width);
        Assert.Single(_asked);
    }

    [Theory]
    [InlineData("gone")]
    [InlineData("text")]
    [InlineData("damaged")]
    public void What_is_no_picture_shows_none_and_is_no_mistake_of_the_game(string name)
    {
        var portrait = new DirectUriRef<Texture>(new(_app.BackEnd.Address + name), TextureAssetType.SocialPicture);
        Assert.Equal(LoadStatus.Failed, Load(portrait).Status);
        // The second load shows what was remembered: after the 404 the count stays at 1, while the
        // wrong type and the cut-off drawing are each asked for again, which makes 2.
        Assert.Equal(LoadStatus.Failed, Load(portrait).Status);
        // Who says that there is none isn't asked again.
        Assert.Equal(name == "gone" ? 1 : 2, _asked.Count);
    }

    [Fact]
    public void Nobody_fills_the_memory_of_others_with_his_picture()
    {
        var file = Path.GetTempFileName();
        _app.Stage.Picture(file);
        // Answer sends these bytes for both loads, so the type of the asset alone decides that the
        // first is refused. The refusal must not be remembered for the address, or the second
        // would fail too.
        _picture = File.ReadAllBytes(file);
        File.Delete(file);
        var address = new Uri(_app.BackEnd.Address + "large");
        Assert.Equal(
            (LoadStatus.Failed, LoadStatus.Succeeded),
            (
                Load(new DirectUriRef<Texture>(address, TextureAssetType.SocialPicture)).Status,
                Load(new DirectUriRef<Texture>(address, TextureAssetType.Marketing)).Status
            )
        );
    }

    [Theory]
    [InlineData("<Picture/><UIImageSpriteBinder bindProperty='Picture'/>")]
    [InlineData("<RawPicture/><UIDownloadTextureBinder bindProperty='Picture'/>")]
    public void What_shows_one_that_is_missing_goes_on_without_it(string binder)
    {
        using var views = new TestViews(_app.Stage);
        views.Template("Page", $"<Template model='PictureViewModel' size='20 20'>{binder}</Template>");
        var address = _app.BackEnd.Address + "gone";
        object picture = binder.Contains("Download", StringComparison.Ordinal)
            ? address
            : new DirectUriRef<Sprite>(new(address), TextureAssetType.SocialPicture);
        _app.Stage.Show("Page", page => page.Get<PictureViewModel>()!.Initialize(picture));
        _app.Until(() => _asked.Count > 0);
        // The request alone proves little: the failure needs a moment to get back to the binder,
        // where an error could be logged.
        _app.Run(0.1);
        Assert.DoesNotContain(_log.Messages, static message => message.Level == LogLevel.Error);
    }

    [Fact]
    public void The_default_stands_in_for_a_picture_only_when_that_takes_longer_than_a_moment()
    {
        var arrival = new TaskCompletionSource();
        // Unfinished until SetResult, so Answer sends nothing and the tile has to bridge the wait:
        // hidden after 0.4 seconds, showing the default after 0.6.
        _arrival = arrival.Task;
        using var views = new TestViews(_app.Stage);
        views.Write("plain.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 20 20'/>");
        views.Template(
            "Page",
            """
            <Template model="PictureViewModel" size="20 20">
              <Picture sprite="plain"/><UIImageSpriteBinder bindProperty="Picture" loadingBehavior="SetDefault"/>
            </Template>
            """
        );
        var face = new ExternalTextureRef("tileset_oak", TextureAssetType.Tileset);
        var tile = _app.Stage.Show("Page", page => page.Get<PictureViewModel>()!.Initialize(face)).Get<Picture>()!;
        _app.Stage.Run(0.4f);
        Assert.False(tile.Enabled);
        _app.Stage.Run(0.2f);
        Assert.Equal((true, "plain"), (tile.Enabled, tile.Sprite!.Name));
        tile.Object.Get<PictureViewModel>()!.Show(new ExternalTextureRef("tileset_candy", TextureAssetType.Tileset));
        // The default is already visible, so another picture must not hide the tile for a second
        // wait.
        Assert.True(tile.Enabled);
        arrival.SetResult();
        _app.Until(() => tile.Sprite.Name != "plain");
    }

    [Fact]
    public void A_new_version_at_the_old_address_replaces_the_picture()
    {
        var registry = _app.Get<ExternalAssetManager>();
        var sticker = new ExternalTextureRef("cat", TextureAssetType.Sticker);
        var address = _app.BackEnd.Address + "elsewhere";
        Assert.True(registry.RegisterAssetWithType("cat", TextureAssetType.Sticker, 1, urlOverride: address));
        Load<Texture>(sticker).Release();
        // The address is the same, so the higher version has to be what makes the earlier picture
        // stale.
        Assert.True(registry.RegisterAssetWithType("cat", TextureAssetType.Sticker, 2, urlOverride: address));
        Load<Texture>(sticker).Release();
        Assert.Equal(["/elsewhere", "/elsewhere"], _asked);
    }

    [Fact]
    public void A_tile_style_that_was_redrawn_is_fetched_anew()
    {
        var face = new ExternalTextureRef("tileset_oak", TextureAssetType.Tileset);
        var shown = new List<Handle<Sprite>>();
        // Version 1 twice and then 2 gives two requests for three loads. The handles are kept, so
        // the first sprite stays in use beside the redrawn one.
        foreach (var version in new[] { 1, 1, 2 })
        {
            GameEventBus.Instance.Dispatch(
                new OnCustomTilesFetchedEvent([new() { TilesetId = "tileset_oak", AssetBundleVersion = version }])
            );
            // Tiles on the screen still have the earlier one.
            shown.Add(Load<Sprite>(face));
        }
        Assert.Equal(["/content/tiles/tileset_oak.svg", "/content/tiles/tileset_oak.svg"], _asked);
        Assert.Equal((true, false), (shown[0].Result == shown[1].Result, shown[1].Result == shown[2].Result));
    }

    private Handle<T> Load<T>(IAssetRef<T> picture)
        where T : class
    {
        var handle = AssetManager.LoadAssetAsync(picture);
        _app.Until(() => handle.IsDone);
        return handle;
    }

    private async Task Answer(HttpContext http)
    {
        // The path is noted after the wait, so _asked stays empty while _arrival is pending.
        await _arrival;
        _asked.Add(http.Request.Path.ToUriComponent());
        // Paths without a case of their own get 200 and _picture, which lets tests invent
        // addresses; damaged has the right type but a cut-off drawing.
        http.Response.StatusCode = http.Request.Path == "/gone" ? 404 : 200;
        http.Response.ContentType = http.Request.Path == "/text" ? "text/plain" : "image/svg+xml";
        var content = http.Request.Path == "/damaged" ? "<sv"u8.ToArray() : _picture;
        await http.Response.Body.WriteAsync(content);
    }
}
