using Lightbox;
using SkiaSharp;

namespace Lexaloo.Bench;

/// <summary>A phone's screen of 1080 x 1920 pixels, on which a stage is drawn as in a window.</summary>
internal sealed class DrawnScreen : IDisposable
{
    private const int Width = 1080;
    private const int Height = 1920;

    private readonly SKBitmap _pixels = new(Width, Height, SKColorType.Bgra8888, SKAlphaType.Premul);
    private readonly SKSurface _surface;
    private readonly Renderer _renderer;

    public DrawnScreen(Stage stage)
    {
        _surface = _pixels.ToSurface();
        _renderer = new(stage);
    }

    public static Device Device => new("Bench", Width, Height, 460);

    public void Draw() => _renderer.Draw(_surface.Canvas, default, Width, Height);

    /// <summary>All of it is painted anew with the next drawing.</summary>
    public void Reset() => _renderer.Reset();

    public void Dispose()
    {
        _renderer.Dispose();
        _surface.Dispose();
        _pixels.Dispose();
    }
}
