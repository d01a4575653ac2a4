using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Lightbox;

/// <summary>A part of a texture at one size on the screen, in one colour.</summary>
internal sealed unsafe class Raster(SKImage image, int width, int height) : IDisposable
{
    public const int LargePixels = 1 << 16;

    private const byte UnseenStep = 3;

    private bool? _isSoft;

    public SKImage Image => image;
    public int Width => width;
    public int Height => height;
    public int ImageWidth { get; } = image.Width;
    public int ImageHeight { get; } = image.Height;

    /// <summary>One row after the other, from the upper left.</summary>
    public nint Pixels { get; } = PixelsOf(image);
    public int LastUsed { get; set; }
    public int Bytes => ImageWidth * ImageHeight * 4;

    /// <summary>So large that a canvas, which mixes all pixels, also clear ones, takes much longer than it needs.</summary>
    public bool IsLarge => ImageWidth * ImageHeight >= LargePixels;

    /// <summary>
    /// Its colours change so little from pixel to pixel, as in a glow, that it needn't be smoothed when it is stretched.
    /// </summary>
    public bool IsSoft => _isSoft ??= FindSoft();

    public void Dispose() => image.Dispose();

    private bool FindSoft()
    {
        var (row, last) = (ImageWidth * 4, (ImageHeight - 1) * ImageWidth * 4 - Vector128<byte>.Count - 4);
        if (last < 0)
            return false;
        var steps = Vector128<byte>.Zero;
        for (var at = (byte*)Pixels; last >= 0; at += Vector128<byte>.Count, last -= Vector128<byte>.Count)
        {
            var here = Vector128.Load(at);
            steps = Vector128.Max(steps, Step(here, Vector128.Load(at + 4)));
            steps = Vector128.Max(steps, Step(here, Vector128.Load(at + row)));
        }
        return !Vector128.GreaterThanAny(steps, Vector128.Create(UnseenStep));
    }

    private static Vector128<byte> Step(Vector128<byte> a, Vector128<byte> b) =>
        Vector128.Max(a, b) - Vector128.Min(a, b);

    private static nint PixelsOf(SKImage image)
    {
        using var map = image.PeekPixels();
        return map.GetPixels();
    }
}
