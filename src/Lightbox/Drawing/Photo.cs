using SkiaSharp;

namespace Lightbox;

/// <summary>Makes small pictures of those that a player chooses.</summary>
public static class Photo
{
    private const int Quality = 75;

    /// <summary>Cuts out the middle, upright as it was taken.</summary>
    /// <param name="side">The most pixels of an edge.</param>
    /// <returns>A JPEG file; null for a file that is no picture, is damaged, or would fill the memory.</returns>
    public static byte[]? MakeSquare(ReadOnlySpan<byte> file, int side)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null || (long)codec.Info.Width * codec.Info.Height > Texture.MostPixels)
            return null;
        using var pixels = SKBitmap.Decode(codec);
        using var image = pixels is null ? null : SKImage.FromBitmap(pixels);
        if (image is null)
            return null;
        var cut = Math.Min(image.Width, image.Height);
        side = Math.Min(side, cut);
        using var square = SKSurface.Create(new SKImageInfo(side, side));
        square.Canvas.Clear(SKColors.White);
        square.Canvas.RotateDegrees(TurnOf(codec.EncodedOrigin), side / 2f, side / 2f);
        square.Canvas.DrawImage(
            image,
            SKRect.Create((image.Width - cut) / 2, (image.Height - cut) / 2, cut, cut),
            SKRect.Create(side, side),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
        using var result = square.Snapshot();
        using var encoded = result.Encode(SKEncodedImageFormat.Jpeg, Quality);
        return encoded.ToArray();
    }

    // Cameras note how they were held, and leave the turning to others.
    private static float TurnOf(SKEncodedOrigin origin) =>
        origin switch
        {
            SKEncodedOrigin.RightTop => 90,
            SKEncodedOrigin.BottomRight => 180,
            SKEncodedOrigin.LeftBottom => 270,
            _ => 0,
        };
}
