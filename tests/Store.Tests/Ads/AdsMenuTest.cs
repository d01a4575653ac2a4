/*
 * Opens the ads menu on the stage and works it like a tester: it loads six slots, shows four of
 * them in turn and reads the outcome from the menu's News text. Each ad is closed before the next
 * is shown.
 */
using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.Tests.Store;

public sealed class AdsMenuTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<GameboardViewModel>().AddStore()
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Each_kind_of_ad_can_be_driven_by_hand()
    {
        var ads = _app.Get<AdsManager>();
        _app.Play();
        _app.Until(() => ads.IsDravSdkInitialized.Value);
        _app.Stage.Show("store/AdsMenu", static menu => menu.Get<AdsMenuViewModel>()!.Initialize());
        _app.Run(0.1);

        // The device has no ads of its own, so the last two stay away.
        for (var slot = 1; slot <= 6; slot++)
            _app.Stage.Tap($"AdsMenuSlot_0{slot}/Load");
        // The loads run side by side, so the test waits for the scene's report before it shows
        // anything.
        _app.Until(() => _app.Stage.Text("News").Contains("scene Loaded", StringComparison.Ordinal));
        _app.Stage.Tap("AdsMenuSlot_01/Show");
        _app.Until(() => _app.Stage.Has("AdStrip"));
        _app.Stage.Tap("AdsMenuSlot_02/Show");
        _app.Until(() => _app.Stage.HasText("Have a look"));
        _app.Stage.Tap(text: "Back to my game");
        // Checked without waiting, so the tap itself must have led to the report.
        Assert.Contains("gallery Dismissed", _app.Stage.Text("News"));

        _app.Stage.Tap("AdsMenuSlot_03/Show");
        _app.Until(() => _app.Stage.HasText("Have a look"));
        _app.Stage.Tap(text: "Back to my game");
        // Nobody can have seen a scene that has just been picked.
        _app.Skip(TimeSpan.FromSeconds(10));
        _app.Stage.Tap("AdsMenuSlot_04/Show");
        // Credit comes after the ad has ended, hence the wait.
        _app.Until(() => _app.Stage.Text("News").Contains("FeatureCarousel credit: 1", StringComparison.Ordinal));
    }
}
