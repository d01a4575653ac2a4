using SkiaSharp;

namespace Lightbox;

internal static class SkiaSurfaces
{
    /// <summary>Draws into the bitmap's own memory. Unlike a plain canvas, it lets the <see cref="PixelBlender"/> do so too.</summary>
    public static SKSurface ToSurface(this SKBitmap bitmap) =>
        SKSurface.Create(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes);
}
