using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Lightbox;

/// <summary>
/// Lays pictures over the pixels of a canvas without its help: of hundreds of small ones, it would spend more time on
/// beginning each than on painting it.
/// </summary>
internal readonly unsafe struct PixelBlender
{
    private readonly uint* _pixels;
    private readonly int _rowLength;
    private readonly SKRectI _clip;

    private PixelBlender(SKPixmap pixels, SKRectI clip)
    {
        _pixels = (uint*)pixels.GetPixels();
        _rowLength = pixels.RowBytes / sizeof(uint);
        _clip = SKRectI.Intersect(clip, pixels.Rect);
    }

    /// <returns>None when the canvas has no such pixels, or its clip isn't upright.</returns>
    public static PixelBlender? For(SKCanvas canvas)
    {
        using var pixels = canvas.Surface?.PeekPixels();
        return pixels is { ColorType: SKColorType.Bgra8888 } && canvas.IsClipRect
            ? new PixelBlender(pixels, canvas.DeviceClipBounds)
            : null;
    }

    /// <param name="tint">Multiplies the picture's colours and its alpha.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Draw(Raster picture, int left, int top, Color tint)
    {
        var area = SKRectI.Intersect(SKRectI.Create(left, top, picture.ImageWidth, picture.ImageHeight), _clip);
        if (!area.HasPixels())
            return;
        // Pixels are stored as bright as they are opaque, so that a fading picture darkens too.
        var factors = Vector128.Create(
            (ushort)(tint.B * tint.A / 255 + 1),
            (ushort)(tint.G * tint.A / 255 + 1),
            (ushort)(tint.R * tint.A / 255 + 1),
            (ushort)(tint.A + 1),
            (ushort)(tint.B * tint.A / 255 + 1),
            (ushort)(tint.G * tint.A / 255 + 1),
            (ushort)(tint.R * tint.A / 255 + 1),
            (ushort)(tint.A + 1)
        );
        for (var y = area.Top; y < area.Bottom; y++)
        {
            var from = (uint*)picture.Pixels + (y - top) * picture.ImageWidth + (area.Left - left);
            var to = _pixels + y * _rowLength + area.Left;
            var count = area.Width;
            for (; count >= 4; count -= 4, from += 4, to += 4)
            {
                var four = Vector128.Load(from);
                if (four == Vector128<uint>.Zero)
                    continue;
                var isOpaque = tint.A == 255 && (four & Opaque) == Opaque;
                (isOpaque ? Tint(four, factors) : Blend(four, Vector128.Load(to), factors)).Store(to);
            }
            for (; count > 0; count--, from++, to++)
                *to = Blend(Vector128.CreateScalar(*from), Vector128.CreateScalar(*to), factors).ToScalar();
        }
    }

    private static Vector128<uint> Opaque => Vector128.Create(0xFF000000);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> Tint(Vector128<uint> colors, Vector128<ushort> factors)
    {
        var (low, high) = Vector128.Widen(colors.AsByte());
        return Vector128.Narrow((low * factors) >> 8, (high * factors) >> 8).AsUInt32();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> Blend(Vector128<uint> over, Vector128<uint> under, Vector128<ushort> factors)
    {
        var (overLow, overHigh) = Vector128.Widen(over.AsByte());
        var (underLow, underHigh) = Vector128.Widen(under.AsByte());
        return Vector128.Narrow(Blend(overLow, underLow, factors), Blend(overHigh, underHigh, factors)).AsUInt32();
    }

    // Two pixels, each of four channels of which alpha is the last.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Blend(Vector128<ushort> over, Vector128<ushort> under, Vector128<ushort> factors)
    {
        over = (over * factors) >> 8;
        var alpha = Vector128.Shuffle(over, Vector128.Create((ushort)3, 3, 3, 3, 7, 7, 7, 7));
        return over + ((under * (Vector128.Create((ushort)256) - alpha)) >> 8);
    }
}
