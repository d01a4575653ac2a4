using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lightbox;

/// <summary>
/// Pictures at the sizes and in the colours in which they are shown, so that drawing one copies pixels and does
/// nothing else. What wasn't shown for longest goes when they grow too large.
/// </summary>
internal sealed class Rasters(int byteLimit = 64 << 20) : IDisposable
{
    // Four times a large screen: what should be larger is stretched.
    private const long MostPixels = 16 << 20;

    private const int FramesBetweenLooks = 300;

    private readonly Dictionary<RasterSource, List<Raster>> _all = [];
    private readonly Dictionary<(RasterSource Source, int Width, int Height), Task<SKImage>> _coming = [];
    private long _bytes;
    private int _frame;

    /// <param name="rough">While a size changes from frame to frame, one at hand will do.</param>
    public Raster Get(RasterSource source, int width, int height, bool rough)
    {
        if ((long)width * height > MostPixels)
        {
            var share = Math.Sqrt(MostPixels / ((double)width * height));
            (width, height) = (Math.Max((int)(width * share), 1), Math.Max((int)(height * share), 1));
        }
        Raster? nearest = null;
        foreach (var raster in CollectionsMarshal.AsSpan(_all.GetValueOrDefault(source)))
        {
            if (raster.Width == width && raster.Height == height)
                return Use(raster);
            if (nearest is null || Math.Abs(raster.Width - width) < Math.Abs(nearest.Width - width))
                nearest = raster;
        }
        if (rough && nearest is not null && nearest.Width * 2 >= width)
            return Use(nearest);
        var image = _coming.Remove((source, width, height), out var coming)
            ? coming.GetAwaiter().GetResult()
            : Make(source, width, height);
        return Use(Keep(source, image, width, height));
    }

    /// <summary>It will soon be in sight: a large drawing is painted elsewhere meanwhile.</summary>
    public void Prepare(RasterSource source, int width, int height)
    {
        if ((long)width * height is < Raster.LargePixels or > MostPixels || !source.Texture.IsDrawing)
            return;
        if (_all.GetValueOrDefault(source)?.Find(one => one.Width == width && one.Height == height) is { } made)
        {
            Use(made);
            return;
        }
        if (_coming.ContainsKey((source, width, height)))
            return;
        // The memory is taken here, since other threads would keep theirs.
        var pixels = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        _coming[(source, width, height)] = Task.Run(() => Make(source, width, height, pixels));
    }

    private Raster Keep(in RasterSource source, SKImage image, int width, int height)
    {
        var made = new Raster(image, width, height) { LastUsed = _frame };
        ref var sizes = ref CollectionsMarshal.GetValueRefOrAddDefault(_all, source, out _);
        (sizes ??= []).Add(made);
        _bytes += made.Bytes;
        return made;
    }

    private static SKImage Make(in RasterSource source, int width, int height, SKBitmap? pixels = null)
    {
        var image = source.Texture.Render(source.Part, width, height, source.Turn, pixels);
        if (source.IsMirrored)
            Mirror(image);
        source.Look?.Apply(image);
        if (source is { Pattern: { IsDestroyed: false } pattern, PatternPart: { Width: > 0, Height: > 0 } part })
            Cover(image, pattern, part);
        if (source.Tint != Color.White)
            Tint(image, source.Tint);
        source.Fade?.Apply(image);
        if (source.IsRound)
            CutDisc(image);
        return image;
    }

    public void EndFrame()
    {
        _frame++;
        foreach (var (what, image) in _coming)
        {
            if (image.IsCompletedSuccessfully && _coming.Remove(what))
                Keep(what.Source, image.Result, what.Width, what.Height);
        }
        if (_frame % FramesBetweenLooks == 0)
            DropDestroyed();
        if (_bytes > byteLimit)
            DropOldest();
    }

    public void Dispose()
    {
        foreach (var raster in _all.Values.SelectMany(sizes => sizes))
            raster.Dispose();
        _all.Clear();
    }

    /// <summary>Leaves room for a few frames. Hundreds at once would make one of them too long.</summary>
    private void DropOldest()
    {
        // With its size in the lower half, so that there are only numbers to sort.
        var ages = new List<long>();
        foreach (var sizes in _all.Values)
            ages.AddRange(sizes.Select(static raster => (long)raster.LastUsed << 32 | (uint)raster.Bytes));
        ages.Sort();
        var (last, rest) = (-1, _bytes);
        foreach (var age in ages)
        {
            if (rest <= byteLimit / 16 * 15 || age >> 32 == _frame - 1)
                break;
            (last, rest) = ((int)(age >> 32), rest - (uint)age);
        }
        foreach (var (source, sizes) in _all)
        {
            for (var i = sizes.Count - 1; i >= 0; i--)
            {
                if (sizes[i].LastUsed > last)
                    continue;
                Drop(sizes[i]);
                sizes.RemoveAt(i);
            }
            if (sizes.Count == 0)
                _all.Remove(source);
        }
    }

    /// <summary>A page that is opened again has other textures than before.</summary>
    private void DropDestroyed()
    {
        foreach (var (source, sizes) in _all)
        {
            if (!source.Texture.IsDestroyed)
                continue;
            sizes.ForEach(Drop);
            _all.Remove(source);
        }
    }

    private void Drop(Raster raster)
    {
        _bytes -= raster.Bytes;
        raster.Dispose();
    }

    private Raster Use(Raster raster)
    {
        raster.LastUsed = _frame;
        return raster;
    }

    private static void Cover(SKImage image, Texture pattern, Area part)
    {
        using var map = image.PeekPixels();
        using var surface = SKSurface.Create(map);
        using var cover = pattern.Render(part, image.Width, image.Height);
        using var paint = new SKPaint { BlendMode = SKBlendMode.SrcATop };
        surface.Canvas.DrawImage(cover, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), paint);
    }

    private static void CutDisc(SKImage image)
    {
        using var map = image.PeekPixels();
        using var surface = SKSurface.Create(map);
        using var outline = new SKPathBuilder { FillType = SKPathFillType.InverseWinding };
        outline.AddOval(SKRect.Create(image.Width, image.Height));
        using var around = outline.Detach();
        using var paint = new SKPaint { BlendMode = SKBlendMode.DstOut, IsAntialias = true };
        surface.Canvas.DrawPath(around, paint);
    }

    // Here and below, the image was made for us alone and wasn't drawn yet.
    private static unsafe void Mirror(SKImage image)
    {
        using var map = image.PeekPixels();
        for (var row = 0; row < map.Height; row++)
            new Span<uint>((uint*)map.GetPixels() + row * map.Width, map.Width).Reverse();
    }

    private static unsafe void Tint(SKImage image, Color tint)
    {
        using var map = image.PeekPixels();
        var pixels = new Span<byte>((void*)map.GetPixels(), map.BytesSize);
        for (var i = 0; i < pixels.Length; i += 4)
        {
            pixels[i] = (byte)((pixels[i] * tint.B + 127) / 255);
            pixels[i + 1] = (byte)((pixels[i + 1] * tint.G + 127) / 255);
            pixels[i + 2] = (byte)((pixels[i + 2] * tint.R + 127) / 255);
        }
    }
}
