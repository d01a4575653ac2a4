using SkiaSharp;

namespace Lightbox;

/// <summary>The picture of a stage as it stands, without a window.</summary>
public static class Snapshot
{
    /// <summary>Writes a PNG file.</summary>
    /// <param name="scale">Its pixels for each one of the stage's screen, in both directions.</param>
    public static void Save(Stage stage, string file, int scale = 1)
    {
        using var pixels = Take(stage, scale);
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
        return pixels;
    }
}
