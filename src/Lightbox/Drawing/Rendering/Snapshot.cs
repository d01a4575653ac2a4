using SkiaSharp;

namespace Lightbox;

/// <summary>The picture of a stage as it stands, without a window.</summary>
internal static class Snapshot
{
    /// <summary>Writes a PNG file of the size of the stage's screen.</summary>
    public static void Save(Stage stage, string file)
    {
        using var pixels = Take(stage);
        using var data = pixels.Encode(SKEncodedImageFormat.Png, quality: 100);
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
            Directory.CreateDirectory(folder);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    public static SKBitmap Take(Stage stage)
    {
        var (width, height) = (stage.Display.Width, stage.Display.Height);
        var pixels = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(pixels);
        using var renderer = new Renderer(stage);
        renderer.Draw(canvas, default, width, height);
        return pixels;
    }
}
