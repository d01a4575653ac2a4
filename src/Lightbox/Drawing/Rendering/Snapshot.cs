using SkiaSharp;

namespace Lightbox;

/// <summary>The picture of a stage as it stands, without a window.</summary>
public static class Snapshot
{
    private const int Gap = 20;

    /// <summary>Writes a PNG file.</summary>
    /// <param name="scale">Its pixels for each one of the stage's screen, in both directions.</param>
    public static void Save(Stage stage, string file, int scale = 1)
    {
        using var pixels = Take(stage, scale);
        Write(pixels, file);
    }

    /// <summary>Lays two pictures beside each other into a PNG file, unless they are the same.</summary>
    /// <returns>Whether they differ.</returns>
    public static bool SaveChange(string before, string after, string file)
    {
        using var left = SKBitmap.Decode(before);
        using var right = SKBitmap.Decode(after);
        if (left.Info == right.Info && left.GetPixelSpan().SequenceEqual(right.GetPixelSpan()))
            return false;
        using var both = new SKBitmap(left.Width + Gap + right.Width, Math.Max(left.Height, right.Height));
        using (var canvas = new SKCanvas(both))
        {
            canvas.Clear(SKColors.Black);
            canvas.DrawBitmap(left, 0, 0, SKSamplingOptions.Default);
            canvas.DrawBitmap(right, left.Width + Gap, 0, SKSamplingOptions.Default);
        }
        Write(both, file);
        return true;
    }

    private static void Write(SKBitmap pixels, string file)
    {
        using var data = pixels.Encode(SKEncodedImageFormat.Png, quality: 100);
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
            Directory.CreateDirectory(folder);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    internal static SKBitmap Take(Stage stage, int scale = 1)
    {
        var (width, height) = (stage.Display.Width * scale, stage.Display.Height * scale);
        var pixels = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var surface = pixels.ToSurface();
        using var renderer = new Renderer(stage, scale);
        renderer.Draw(surface.Canvas, default, width, height);
        // What has changed its size since the last picture is sharp only now.
        if (renderer.IsBehind)
            renderer.Draw(surface.Canvas, default, width, height);
        return pixels;
    }
}
