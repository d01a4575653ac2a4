using System.Numerics;
using SkiaSharp;

namespace Lightbox;

/// <summary>Keeps a picture of the stage up to date on a surface: it paints what changed and nothing else.</summary>
internal sealed class Renderer : IDisposable
{
    private readonly Stage _stage;
    private readonly float _scale;
    private readonly Rasters _rasters = new();
    private readonly Painter _painter;
    private readonly TreeLister _lister;
    private readonly Layer _layer = new();
    private int _drawnChanges = -1;
    private bool _isLost = true;
    private bool _isRough;

    /// <param name="scale">Pixels of the surface for each one of the stage's screen.</param>
    public Renderer(Stage stage, float scale = 1)
    {
        _stage = stage;
        _scale = scale;
        _painter = new(_rasters);
        _lister = new(_painter);
    }

    /// <summary>What shows where nothing is drawn.</summary>
    public Color Ground { get; set; } = DefaultGround;

    public static Color DefaultGround => new(0x0F, 0x38, 0x61);

    /// <summary>There would be something to draw.</summary>
    public bool IsBehind => _isLost || _isRough || _drawnChanges != _stage.Changes;

    /// <summary>The surface is another one or lost what was on it.</summary>
    public void Reset()
    {
        _layer.Reset();
        _isLost = true;
    }

    /// <param name="corner">The upper left pixel of the stage on the canvas.</param>
    /// <returns>The areas that were painted, from that corner; none when nothing changed.</returns>
    public ReadOnlySpan<SKRectI> Draw(SKCanvas canvas, SKPointI corner, int width, int height)
    {
        if (!IsBehind)
            return [];
        _drawnChanges = _stage.Changes;
        var screen = new SKRectI(0, 0, width, height);
        _layer.Begin(screen);
        if (_isLost)
            _layer.Damage.Add(screen);
        _isLost = false;
        _lister.Begin();
        var toSurface = Matrix4x4.CreateScale(_scale, -_scale, 1) * Matrix4x4.CreateTranslation(0, height, 0);
        foreach (ref readonly var view in _stage.Composition.Views)
            _lister.List(view, toSurface, _layer);
        _layer.End();
        _isRough = _layer.IsRough || _lister.IsRough;
        _layer.Paint(canvas, new(-corner.X, -corner.Y), _painter, Ground.ToSkia());
        _rasters.EndFrame();
        return _layer.Damage.Areas;
    }

    public void Dispose()
    {
        _painter.Dispose();
        _rasters.Dispose();
    }
}
