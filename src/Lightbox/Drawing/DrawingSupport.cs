using SkiaSharp;

namespace Lightbox;

/// <summary>The libraries that draw.</summary>
public static class DrawingSupport
{
    /// <summary>
    /// Finds out whether anything can be drawn at all, and lets the preparations begin. The sooner a program calls this,
    /// the sooner it shows something.
    /// </summary>
    /// <exception cref="HostProblem">A library is missing.</exception>
    public static void Prepare()
    {
        try
        {
            _ = SKImageInfo.PlatformColorType;
            new HarfBuzzSharp.Buffer().Dispose();
        }
        catch (TypeInitializationException error) when (HostProblem.From(error) is { } problem)
        {
            throw problem;
        }
        // The first paint looks through all fonts of the machine.
        Task.Run(static () => new SKPaint().Dispose());
    }
}
