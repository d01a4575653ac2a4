using SkiaSharp;

namespace Lightbox;

/// <summary>A part of a texture at one size on the screen, in one colour.</summary>
internal sealed class Raster(SKImage image, int width, int height) : IDisposable
{
    public SKImage Image => image;
    public int Width => width;
    public int Height => height;
    public int ImageWidth { get; } = image.Width;
    public int ImageHeight { get; } = image.Height;

    /// <summary>One row after the other, from the upper left.</summary>
    public nint Pixels { get; } = PixelsOf(image);
    public int LastUsed { get; set; }
    public int Bytes => ImageWidth * ImageHeight * 4;

    public void Dispose() => image.Dispose();

    private static nint PixelsOf(SKImage image)
    {
        using var map = image.PeekPixels();
        return map.GetPixels();
    }
}
