using SkiaSharp;

namespace Lightbox;

/// <summary>A colour that becomes another one, evenly from side to side.</summary>
/// <param name="From">At the left, or below.</param>
internal readonly record struct Fade(Color From, Color To, bool IsUpward)
{
    /// <summary>Multiplies the colours of an image that nobody has drawn yet.</summary>
    public unsafe void Apply(SKImage image)
    {
        using var map = image.PeekPixels();
        var pixels = new Span<byte>((void*)map.GetPixels(), map.BytesSize);
        var (width, height) = (image.Width, image.Height);
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var (row, column) = Math.DivRem(i / 4, width);
            var share = IsUpward ? 1 - (row + 0.5f) / height : (column + 0.5f) / width;
            var color = Color.Lerp(From, To, share);
            // What is half transparent is stored half as bright.
            pixels[i] = (byte)((pixels[i] * color.B * color.A + 32512) / 65025);
            pixels[i + 1] = (byte)((pixels[i + 1] * color.G * color.A + 32512) / 65025);
            pixels[i + 2] = (byte)((pixels[i + 2] * color.R * color.A + 32512) / 65025);
            pixels[i + 3] = (byte)((pixels[i + 3] * color.A + 127) / 255);
        }
    }
}
