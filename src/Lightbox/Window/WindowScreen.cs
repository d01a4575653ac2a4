using System.Numerics;
using SkiaSharp;

namespace Lightbox;

/// <summary>A stage that plays in a part of the window.</summary>
internal sealed class WindowScreen : IDisposable
{
    private readonly Stage _stage;
    private readonly WindowSurface _surface;
    private readonly Func<Vector2, Area> _place;
    private readonly bool _keepSize;
    private readonly Renderer _renderer;
    private SKBitmap? _own;
    private SKSurface? _ownSurface;
    private SKRectI _area;

    /// <param name="keepSize">The stage keeps the size of its screen, and its picture is scaled.</param>
    public WindowScreen(Stage stage, WindowSurface surface, Func<Vector2, Area> place, bool keepSize)
    {
        (_stage, _surface, _place, _keepSize) = (stage, surface, place, keepSize);
        _renderer = new(stage);
        stage.Drawing += Draw;
    }

    public Stage Stage => _stage;

    private (int Width, int Height) Size => (_stage.Display.Width, _stage.Display.Height);

    private bool IsScaled => Size != (_area.Width, _area.Height);

    public bool IsBehind => _renderer.IsBehind;

    /// <summary>The window has another size.</summary>
    public void Fit(int width, int height)
    {
        var area = _place(new(width, height));
        var top = height - (int)MathF.Round(area.Top);
        _area = SKRectI.Create(
            (int)MathF.Round(area.X),
            top,
            (int)MathF.Round(area.Width),
            (int)MathF.Round(area.Height)
        );
        if (!_keepSize && _area.HasPixels())
            _stage.Display.SetNativeSize(_area.Width, _area.Height);
        _renderer.Reset();
    }

    /// <summary>From pixels of the window, y downward, to the points of the stage.</summary>
    public Vector2 ToStage(Vector2 pixel) =>
        new Vector2(pixel.X - _area.Left, _area.Bottom - pixel.Y)
        * new Vector2(Size.Width, Size.Height)
        / new Vector2(_area.Width, _area.Height);

    public SKRectI FromStage(Area area)
    {
        var scale = new Vector2(_area.Width, _area.Height) / new Vector2(Size.Width, Size.Height);
        var (x, y) = (_area.Left + area.X * scale.X, _area.Bottom - area.Top * scale.Y);
        return SKRectI.Ceiling(SKRect.Create(x, y, area.Width * scale.X, area.Height * scale.Y));
    }

    public bool Contains(Vector2 pixel) => _area.Contains((int)pixel.X, (int)pixel.Y);

    public void Dispose()
    {
        _stage.Drawing -= Draw;
        _renderer.Dispose();
        _ownSurface?.Dispose();
        _own?.Dispose();
    }

    private void Draw()
    {
        if (!_renderer.IsBehind || !_area.HasPixels())
            return;
        if (IsScaled)
        {
            DrawScaled();
            return;
        }
        foreach (var area in _renderer.Draw(_surface.Canvas, _area.Location, Size.Width, Size.Height))
            _surface.MarkChanged(area.Moved(_area.Left, _area.Top));
    }

    private void DrawScaled()
    {
        if (_own is null || Size != (_own.Width, _own.Height))
        {
            _ownSurface?.Dispose();
            _own?.Dispose();
            _own = new SKBitmap(Size.Width, Size.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
            _ownSurface = _own.ToSurface();
            _renderer.Reset();
        }
        var changed = _renderer.Draw(_ownSurface!.Canvas, default, Size.Width, Size.Height);
        if (changed.IsEmpty)
            return;
        using var pixels = _own.PeekPixels();
        using var image = SKImage.FromPixels(pixels);
        var scale = (float)_area.Width / Size.Width;
        // Between pixels of the image nothing is lost down to half its size.
        var sampling = new SKSamplingOptions(
            SKFilterMode.Linear,
            scale < 0.5f ? SKMipmapMode.Linear : SKMipmapMode.None
        );
        foreach (var area in changed)
        {
            var target = SKRectI.Inflate(SKRectI.Ceiling(Scaled(area, scale), outwards: true), 1, 1);
            target = SKRectI.Intersect(target.Moved(_area.Left, _area.Top), _area);
            var saved = _surface.Canvas.Save();
            _surface.Canvas.ResetMatrix();
            _surface.Canvas.ClipRect(target);
            _surface.Canvas.DrawImage(image, _area, sampling, null);
            _surface.Canvas.RestoreToCount(saved);
            _surface.MarkChanged(target);
        }
    }

    private static SKRect Scaled(SKRectI area, float by) =>
        new(area.Left * by, area.Top * by, area.Right * by, area.Bottom * by);
}
