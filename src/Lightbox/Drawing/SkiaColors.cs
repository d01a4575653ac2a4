/*
 * Converts colours to and from Skia's by copying all four channels, without premultiplying by
 * alpha.
 */
using SkiaSharp;

namespace Lightbox;

internal static class SkiaColors
{
    public static SKColor ToSkia(this Color color) => new(color.R, color.G, color.B, color.A);

    public static Color ToColor(this SKColor color) => new(color.Red, color.Green, color.Blue, color.Alpha);
}
