using SkiaSharp;

namespace Lightbox;

/// <summary>What a window shows, kept from frame to frame.</summary>
internal abstract class WindowSurface : IDisposable
{
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    public abstract SKCanvas Canvas { get; }

    /// <summary>The window has other pixels now, and nothing on them.</summary>
    public abstract void Renew();

    public abstract void MarkChanged(SKRectI area);

    /// <summary>Shows what was marked since the last time.</summary>
    public abstract void Present();

    public abstract void Dispose();
}
