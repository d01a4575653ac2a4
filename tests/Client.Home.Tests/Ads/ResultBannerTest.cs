/*
 * Resigns a game and follows the banner below its result from a wide window to one of a phone's
 * size, where a tap must lead away from the result.
 */
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class ResultBannerTest : IDisposable
{
    private readonly TestGame _game = new() { Device = Device.Find("Window1280")! };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Below_a_result_a_banner_fits_each_window_and_leads_to_its_feature()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.HasText("You begin. Cover the star."));
        _game.Stage.Run(2);
        _game.TapText("More");
        _game.Tap("Menu/Resign");
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.HasText("You resigned"));
        _game.Skip("Result");
        _game.Until(() => _game.Stage.Has("Banners/Room/AdLeaderboard"));
        // Resized with the result still open, so the banner has to change its form on the spot.
        Display.SetSize(375, 812, fullScreen: false);
        _game.Until(() => _game.Stage.Has("Banners/Room/AdStrip"));
        _game.Stage.Run(1);
        // Noted just before the tap, so that whichever route comes next counts, without naming the
        // banner's feature.
        var before = ModelRoot.Instance!.NavigationManager.CurrentRoute.Value;

        _game.Tap("Banners/Room/AdStrip");

        _game.Until(() => ModelRoot.Instance!.NavigationManager.CurrentRoute.Value != before);
        _game.Until(() => !_game.Stage.Has("Result"));
    }
}
