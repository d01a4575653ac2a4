using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class TabletCanvasTest : IDisposable
{
    private readonly TestApp _app = new(static _ => { }, device: Device.Window1280);

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_canvas_takes_two_pixels_for_a_unit_while_the_window_is_that_of_a_tablet()
    {
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        var scaler = screen.Add<CanvasScaler>();
        (scaler.Mode, scaler.Factor) = (ScaleMode.Factor, 1.5f);
        screen.Add<CanvasScalerTabletOverride>();
        List<float> factors = [];
        foreach (var (width, height) in new[] { (1280, 800), (450, 860), (820, 1180), (1280, 800), (450, 860) })
        {
            Display.SetSize(width, height, fullScreen: false);
            _app.Run(0.1);
            factors.Add(screen.Get<Canvas>()!.Scale);
        }
        Assert.Equal([2, 1.5f, 2, 2, 1.5f], factors);
    }
}
