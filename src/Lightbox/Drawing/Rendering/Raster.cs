using SkiaSharp;

namespace Lightbox;

/// <summary>A part of a texture at one size on the screen, in one colour.</summary>
internal sealed class Raster(SKImage image) : IDisposable
{
    public SKImage Image => image;
    public int Width { get; } = image.Width;
    public int Height { get; } = image.Height;
    public int LastUsed { get; set; }
    public int Bytes => Width * Height * 4;

    public void Dispose() => image.Dispose();
}
