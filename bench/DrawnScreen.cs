using Lightbox;
using SkiaSharp;

namespace Lexaloo.Bench;

/// <summary>A screen on which a stage is drawn as in a window.</summary>
internal sealed class DrawnScreen : IDisposable
{
    private readonly SKBitmap _pixels;
    private readonly SKSurface _surface;
    private readonly Renderer _renderer;

    public DrawnScreen(Stage stage)
    {
        var screen = stage.Host.Device;
        _pixels = new(screen.Width, screen.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        _surface = _pixels.ToSurface();
        _renderer = new(stage);
    }

    /// <summary>A phone's.</summary>
    public static Device Device => new("Bench", 1080, 1920, 460);

    public void Draw() => _renderer.Draw(_surface.Canvas, default, _pixels.Width, _pixels.Height);

    /// <summary>All of it is painted anew with the next drawing.</summary>
    public void Reset() => _renderer.Reset();

    public void Dispose()
    {
        _renderer.Dispose();
        _surface.Dispose();
        _pixels.Dispose();
    }
}
