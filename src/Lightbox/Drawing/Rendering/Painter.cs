using System.Numerics;
using SkiaSharp;

namespace Lightbox;

/// <summary>
/// Paints one graphic after the other onto pixels. Places are in the graphic's own space, y upward; what stands upright
/// lands on whole device pixels, where copying is quick and edges are sharp.
/// </summary>
internal sealed class Painter(Rasters rasters) : IDisposable
{
    private static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private const int TurnStep = 10;

    private SKPaint? _paint;
    private Matrix3x2 _toDevice;
    private Vector2 _scale;
    private PixelBlender? _blender;

    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>How much of it shows, with all groups above.</summary>
    public float Alpha { get; private set; }

    /// <summary>Its size changes from frame to frame, so that quick is better than sharp.</summary>
    public bool Rough { get; private set; }

    /// <summary>Nothing is in sight yet: pictures are only made ready.</summary>
    public bool IsPreparing { get; set; }

    // Made when it is first needed: that takes long, and goes on elsewhere meanwhile.
    private SKPaint Paint => _paint ??= new();

    private bool IsUpright => _toDevice is { M12: 0, M21: 0, M11: > 0, M22: < 0 };

    public void Begin(SKCanvas canvas, in Matrix3x2 toDevice, float alpha, bool rough)
    {
        Canvas = canvas;
        _toDevice = toDevice;
        _scale = new(
            new Vector2(toDevice.M11, toDevice.M12).Length(),
            new Vector2(toDevice.M21, toDevice.M22).Length()
        );
        Alpha = alpha;
        Rough = rough;
    }

    /// <summary>Lets the canvas count in units from this corner, x to the right and y downward.</summary>
    public SKCanvas From(Vector2 upperLeft)
    {
        var matrix = Matrix3x2.CreateScale(1, -1) * Matrix3x2.CreateTranslation(upperLeft) * _toDevice;
        Canvas.SetMatrix(matrix.ToSkia());
        return Canvas;
    }

    public void Clip(Area area)
    {
        if (IsUpright)
        {
            Canvas.ResetMatrix();
            Canvas.ClipRect(ToPixels(area));
            return;
        }
        From(new(area.X, area.Top))
            .ClipRect(SKRect.Create(area.Width, area.Height), SKClipOperation.Intersect, antialias: true);
    }

    public SKColor Shade(Color color) => color.WithAlpha(color.A / 255f * Alpha).ToSkia();

    public void Fill(Area target, Color color)
    {
        Paint.Color = Shade(color);
        if (IsUpright)
        {
            Canvas.ResetMatrix();
            Canvas.DrawRect(ToPixels(target), Paint);
            return;
        }
        Paint.IsAntialias = true;
        From(new(target.X, target.Top)).DrawRect(0, 0, target.Width, target.Height, Paint);
        Paint.IsAntialias = false;
    }

    /// <param name="part">In the texture's pixels, from its lower left corner.</param>
    /// <param name="isRound">Only the disc in it shows.</param>
    public void Image(Texture texture, Area part, Area target, Color color, bool isRound = false)
    {
        var source = new RasterSource(texture, part, color) { IsRound = isRound };
        if (_toDevice is not { M12: 0, M21: 0, M11: < 0, M22: < 0 })
        {
            Image(source, target, color);
            return;
        }
        // Mirrored once, it is copied like all others.
        var toDevice = _toDevice;
        _toDevice = Matrix3x2.CreateScale(-1, 1) * toDevice;
        Image(source with { IsMirrored = true }, target with { X = -target.Right }, color);
        _toDevice = toDevice;
    }

    private void Image(in RasterSource source, Area target, Color color)
    {
        var size = target.Size * _scale;
        var (width, height) = ((int)MathF.Round(size.X), (int)MathF.Round(size.Y));
        if (width < 1 || height < 1 || source.Texture.IsDestroyed)
            return;
        if (IsPreparing)
        {
            rasters.Prepare(source, width, height);
            return;
        }
        var raster = rasters.Get(source, width, height, Rough);
        Paint.Color = Shade(Color.White with { A = color.A });
        if (IsUpright && raster.Width == width && raster.Height == height)
        {
            var corner = Vector2.Transform(new(target.X, target.Top), _toDevice);
            var (left, top) = ((int)PixelAreas.Snap(corner.X), (int)PixelAreas.Snap(corner.Y));
            if (raster.IsLarge && PixelBlender.For(Canvas) is { } copier)
            {
                copier.Draw(raster, left, top, Color.White with { A = Paint.Color.Alpha });
                return;
            }
            Canvas.ResetMatrix();
            Canvas.DrawImage(raster.Image, left, top, Exact, Paint);
            return;
        }
        if (!IsUpright && PixelBlender.For(Canvas) is { } blender)
        {
            var pixel = target.Size / new Vector2(raster.Width, raster.Height);
            var place = Matrix3x2.CreateScale(pixel.X, -pixel.Y) * Matrix3x2.CreateTranslation(target.X, target.Top);
            blender.DrawTurned(raster, place * _toDevice, Paint.Color.Alpha);
            return;
        }
        Paint.IsAntialias = !IsUpright;
        From(new(target.X, target.Top))
            .DrawImage(raster.Image, SKRect.Create(target.Width, target.Height), raster.IsSoft ? Exact : Smooth, Paint);
        Paint.IsAntialias = false;
    }

    /// <summary>Comes before any number of <see cref="Loose"/> pictures.</summary>
    public void BeginLoose() => _blender = PixelBlender.For(Canvas);

    /// <summary>
    /// A small picture that always faces the viewer, whatever the space that its centre is in. It is turned in steps, each
    /// of which is painted once.
    /// </summary>
    public void Loose(Sprite? sprite, Vector2 center, Vector2 size, float degrees, Color color)
    {
        var texture = sprite?.Texture ?? Texture.White;
        var (width, height) = ((int)MathF.Round(size.X * _scale.X), (int)MathF.Round(size.Y * _scale.Y));
        if (width < 1 || height < 1 || color.A == 0 || texture.IsDestroyed)
            return;
        var turn = (int)MathF.Round(degrees / TurnStep) * TurnStep % 360;
        // Untinted, so that those of all colours can use it.
        var source = new RasterSource(texture, sprite?.Source ?? new(0, 0, 1, 1), Color.White) { Turn = turn };
        var raster = rasters.Get(source, width, height, rough: false);
        var corner = Vector2.Transform(center, _toDevice) - new Vector2(raster.ImageWidth, raster.ImageHeight) / 2;
        var (left, top) = ((int)PixelAreas.Snap(corner.X), (int)PixelAreas.Snap(corner.Y));
        color = color.WithAlpha(color.A / 255f * Alpha);
        if (_blender is { } blender)
        {
            blender.Draw(raster, left, top, color);
            return;
        }
        Canvas.ResetMatrix();
        using var tint = SKColorFilter.CreateBlendMode(color.ToSkia(), SKBlendMode.Modulate);
        Paint.Color = SKColors.White;
        Paint.ColorFilter = tint;
        Canvas.DrawImage(raster.Image, left, top, Exact, Paint);
        Paint.ColorFilter = null;
    }

    /// <summary>Keeps the borders, in units <paramref name="pixelSize"/> a texture pixel, and stretches what is between.</summary>
    public void Sliced(Sprite sprite, float pixelSize, Area target, Color color)
    {
        var texture = sprite.Texture;
        var size = sprite.Source.Size;
        var pixel = _scale * pixelSize;
        var (width, height) = ((int)MathF.Round(size.X * pixel.X), (int)MathF.Round(size.Y * pixel.Y));
        if (width < 1 || height < 1 || texture.IsDestroyed)
            return;
        if (IsPreparing)
        {
            rasters.Prepare(new(texture, sprite.Source, color), width, height);
            return;
        }
        var raster = rasters.Get(new(texture, sprite.Source, color), width, height, Rough);
        Paint.Color = Shade(Color.White with { A = color.A });
        var share = new Vector2(raster.Width, raster.Height) / size;
        var border = sprite.SourceBorder;
        var (left, right) = Between(border.Left * share.X, border.Right * share.X, raster.Width);
        var (top, bottom) = Between(border.Top * share.Y, border.Bottom * share.Y, raster.Height);
        var middle = new SKRectI(left, top, right, bottom);
        if (IsUpright && raster.Width == width && raster.Height == height)
        {
            var pixels = ToPixels(target);
            if (
                raster.IsLarge
                && PixelBlender.For(Canvas) is { } copier
                && copier.TryDraw(raster, middle, SKRectI.Round(pixels), Paint.Color.Alpha)
            )
                return;
            Canvas.ResetMatrix();
            Canvas.DrawImageNinePatch(raster.Image, middle, pixels, SKFilterMode.Nearest, Paint);
            return;
        }
        // One unit of the canvas is one pixel of the raster, so that the borders keep their size.
        var zoom = size * pixelSize / new Vector2(raster.Width, raster.Height);
        From(new(target.X, target.Top)).Scale(zoom.X, zoom.Y);
        var area = SKRect.Create(target.Width / zoom.X, target.Height / zoom.Y);
        Paint.IsAntialias = !IsUpright;
        Canvas.DrawImageNinePatch(raster.Image, middle, area, SKFilterMode.Linear, Paint);
        Paint.IsAntialias = false;
    }

    public void Mesh(BuiltMesh mesh)
    {
        if (mesh.Blocks is { } blocks && IsUpright)
        {
            Canvas.ResetMatrix();
            foreach (ref readonly var block in blocks.AsSpan())
                Block(mesh, block);
            return;
        }
        Canvas.SetMatrix(_toDevice.ToSkia());
        mesh.DrawTriangles(this, Paint);
    }

    /// <summary>Pixels that were drawn before, at the same density unless something changes its size.</summary>
    /// <param name="corner">Of the image, in its pixels from the origin of its space.</param>
    public void Layer(SKImage pixels, Area target, SKPointI corner)
    {
        Paint.Color = Shade(Color.White);
        var size = target.Size * _scale;
        if (IsUpright && MathF.Abs(size.X - pixels.Width) < 0.01f && MathF.Abs(size.Y - pixels.Height) < 0.01f)
        {
            // Images that share an origin fit together wherever it lies.
            var origin = _toDevice.Translation;
            Canvas.ResetMatrix();
            Canvas.DrawImage(
                pixels,
                PixelAreas.Snap(origin.X) + corner.X,
                PixelAreas.Snap(origin.Y) + corner.Y,
                Exact,
                Paint
            );
            return;
        }
        From(new(target.X, target.Top)).DrawImage(pixels, SKRect.Create(target.Width, target.Height), Smooth, Paint);
    }

    // Each edge lands on a whole pixel of its own, so that neighbours leave no gap.
    private void Block(BuiltMesh mesh, in MeshBlock block)
    {
        var pixels = ToPixels(block.Target);
        if (pixels.Width < 1 || pixels.Height < 1)
            return;
        if (block.Fade is { } fade)
        {
            Fade(mesh, block, fade with { From = mesh.Shade(fade.From), To = mesh.Shade(fade.To) }, pixels);
            return;
        }
        var color = mesh.Shade(block.Color);
        if (mesh.Texture == Texture.White || block.Part is { Width: 0 } or { Height: 0 })
        {
            Paint.Color = Shade(color);
            Canvas.DrawRect(pixels, Paint);
            return;
        }
        var source = SourceOf(mesh, block, color);
        var raster = rasters.Get(source, (int)pixels.Width, (int)pixels.Height, Rough);
        Paint.Color = Shade(Color.White with { A = color.A });
        if (raster.Width == pixels.Width && raster.Height == pixels.Height)
            Canvas.DrawImage(raster.Image, pixels.Left, pixels.Top, Exact, Paint);
        else
            Canvas.DrawImage(raster.Image, pixels, Smooth, Paint);
    }

    private void Fade(BuiltMesh mesh, in MeshBlock block, in Fade fade, SKRect pixels)
    {
        var (width, height) = ((int)pixels.Width, (int)pixels.Height);
        var source = SourceOf(mesh, block, Color.White);
        if (mesh.Texture == Texture.White || block.Part is { Width: 0 } or { Height: 0 })
        {
            // One line of pixels is as good as many.
            source = new(Texture.White, new(0, 0, 1, 1), Color.White);
            (width, height) = fade.IsUpward ? (1, height) : (width, 1);
        }
        var raster = rasters.Get(source with { Fade = fade }, width, height, rough: false);
        Paint.Color = Shade(Color.White);
        Canvas.DrawImage(raster.Image, pixels, Exact, Paint);
    }

    private static RasterSource SourceOf(BuiltMesh mesh, in MeshBlock block, Color tint) =>
        new(mesh.Texture, PartOf(mesh.Texture, block.Part), tint)
        {
            Look = mesh.Look,
            Pattern = mesh.Pattern,
            PatternPart = mesh.Pattern is { } pattern ? PartOf(pattern, block.PatternPart) : default,
        };

    private static Area PartOf(Texture texture, Area shares)
    {
        var size = new Vector2(texture.Width, texture.Height);
        return new(shares.Corner * size, shares.Size * size);
    }

    public void Dispose() => _paint?.Dispose();

    // However few pixels there are, one is left to be stretched.
    private static (int Start, int End) Between(float border, float otherBorder, int length)
    {
        var start = Math.Min((int)MathF.Round(border), length - 1);
        return (start, Math.Max(length - (int)MathF.Round(otherBorder), start + 1));
    }

    private SKRect ToPixels(Area target)
    {
        var upper = Vector2.Transform(new(target.X, target.Top), _toDevice);
        var lower = Vector2.Transform(new(target.Right, target.Y), _toDevice);
        return new(
            PixelAreas.Snap(upper.X),
            PixelAreas.Snap(upper.Y),
            PixelAreas.Snap(lower.X),
            PixelAreas.Snap(lower.Y)
        );
    }
}
