using System.Numerics;
using Lexaloo.App;
using Lexaloo.Store;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class CrosswordBannerTest : IDisposable
{
    private readonly TestGame _game = new() { Device = Device.Find("Window1280")! };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_crossword_makes_room_for_a_banner_except_in_a_wide_window()
    {
        _game.Open(link: "?lx_action=navigate&lx_screen=crosswords");
        _game.Tap("Guest");
        _game.TapText("Got it");
        _game.Tap("CrosswordPreview/Ok");
        _game.Until(() => _game.Stage.Has("Keys") && ModelRoot.Instance!.AdsManager.IsDravSdkInitialized.Value);
        _game.Settle();
        Assert.False(_game.Stage.Has("Banners/Room/AdLeaderboard"));
        Display.SetSize(375, 812, fullScreen: false);
        _game.Until(() => _game.Stage.Has("Banners/Room/AdStrip"));
        _game.Settle();
        Assert.True(HeightsOf("About/Date").Max() < HeightsOf("Banners/Room/AdStrip").Min());
    }

    private float[] HeightsOf(string name)
    {
        var corners = new Vector3[4];
        _game.Stage.Find(name).Box!.Corners(corners);
        return [.. corners.Select(static corner => corner.Y)];
    }
}
