using System.Numerics;
using SkiaSharp;

namespace Lightbox;

/// <summary>A part of the tree as one image, at the size at which it rests on the screen.</summary>
internal sealed class BakedLayer : IDrawn, IDisposable
{
    // Four times a large screen.
    private const long MostPixels = 16 << 20;

    // The share of its size that is kept free on each side of what grows, since it will go on growing.
    private const int Spare = 4;

    private readonly Layer _layer = new();
    private Vector2 _density;
    private Vector2 _lastWanted;
    private SKRectI _covered;
    private SKBitmap? _pixels;
    private SKSurface? _surface;
    private SKImage? _image;

    public int Version { get; private set; }
    public int LastIndex { get; set; }
    public bool IsOpaque => false;

    // The layer itself sees to being sharp.
    public bool IsSharp => true;

    /// <summary>It is shown at another size than it was painted for.</summary>
    public bool IsRough { get; private set; }

    /// <summary>From the object's own space to the layer's pixels.</summary>
    public Matrix3x2 ToPixels => Matrix3x2.CreateScale(_density.X, -_density.Y);

    /// <summary>What the image covers, in the object's own space.</summary>
    public Area Area => AreaOf(_covered);

    /// <summary>What it would cover with all that was listed.</summary>
    public Area ListedArea => AreaOf(_layer.Bounds);

    public bool IsTooLarge => (long)_layer.Bounds.Width * _layer.Bounds.Height > MostPixels;

    /// <summary>Much of it would never show.</summary>
    /// <param name="room">In its pixels.</param>
    public bool IsLargerThan(Vector2 room) => _layer.Bounds.Width > room.X || _layer.Bounds.Height > room.Y;

    /// <param name="wanted">Pixels a unit at which it shows now.</param>
    /// <param name="resting">The same for its canvas: most things that grow and shrink come to rest there.</param>
    public Layer Begin(Vector2 wanted, Vector2 resting)
    {
        // What has no size yet will show larger.
        var next =
            _pixels is null || wanted.X * wanted.Y == 0 ? Vector2.Max(wanted, resting)
            : wanted == _lastWanted ? wanted
            : _density;
        if (next != _density)
        {
            _layer.Reset();
            _covered = SKRectI.Empty;
        }
        _density = next;
        _lastWanted = wanted;
        _layer.Begin(new(int.MinValue / 4, int.MinValue / 4, int.MaxValue / 4, int.MaxValue / 4));
        return _layer;
    }

    public void End(Painter painter)
    {
        _layer.End();
        IsRough = _layer.IsRough || _density != _lastWanted;
        if (_layer.Damage.IsEmpty)
            return;
        Version++;
        if (_layer.Bounds.HasPixels() && !_covered.Contains(_layer.Bounds))
            Cover(_layer.Bounds);
        if (_surface is not null)
            _layer.Paint(_surface.Canvas, _covered.Location, painter, SKColors.Transparent);
    }

    public void Draw(Painter painter)
    {
        if (_image is not null)
            painter.Layer(_image, Area, _covered.Location);
    }

    public void AddDamage(Damage damage, in DrawItem item, int painted)
    {
        // Changes may have been listed for another surface.
        if (painted != Version - 1 || _layer.Damage.IsEmpty)
        {
            damage.Add(item.Bounds);
            return;
        }
        foreach (var area in _layer.Damage.Areas)
        {
            var changed = PixelAreas.Around(AreaOf(area), item.ToPixels, margin: 1);
            damage.Add(SKRectI.Intersect(changed, item.Bounds));
        }
    }

    /// <summary>Nothing of it shows at present: it is painted anew when it does.</summary>
    public void Forget()
    {
        _layer.Reset();
        Dispose();
    }

    public void Dispose()
    {
        _image?.Dispose();
        _surface?.Dispose();
        _pixels?.Dispose();
        (_image, _surface, _pixels) = (null, null, null);
        _covered = SKRectI.Empty;
    }

    private Area AreaOf(SKRectI pixels) =>
        new(
            pixels.Left / _density.X,
            -pixels.Bottom / _density.Y,
            pixels.Width / _density.X,
            pixels.Height / _density.Y
        );

    private void Cover(SKRectI area)
    {
        if (!_covered.IsEmpty)
            area.Inflate(area.Width / Spare, area.Height / Spare);
        Dispose();
        _covered = area;
        _pixels = new SKBitmap(area.Width, area.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        _pixels.Erase(SKColors.Transparent);
        _surface = _pixels.ToSurface();
        _image = ImageOf(_pixels);
        _layer.Damage.Add(area);
    }

    // Looks at the same memory: what is painted later shows without a copy.
    private static SKImage ImageOf(SKBitmap pixels)
    {
        using var map = pixels.PeekPixels();
        return SKImage.FromPixels(map);
    }
}
