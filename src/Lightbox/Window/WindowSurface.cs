using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>The window's own pixels, drawn on without a copy.</summary>
internal sealed unsafe class WindowSurface(SDL_Window* window) : IDisposable
{
    private readonly List<SDL_Rect> _changed = [];
    private SKSurface? _pixels;

    public int Width { get; private set; }
    public int Height { get; private set; }

    public SKCanvas Canvas => _pixels!.Canvas;

    /// <summary>The window has other pixels now, and nothing on them.</summary>
    public void Renew()
    {
        _pixels?.Dispose();
        var surface = SDL_GetWindowSurface(window);
        if (surface is null)
            throw new HostProblem($"The window can't be drawn on: {SDL_GetError()}");
        (Width, Height) = (surface->w, surface->h);
        var format = surface->format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 =>
                SKColorType.Rgba8888,
            _ => SKColorType.Bgra8888,
        };
        var info = new SKImageInfo(Width, Height, format, SKAlphaType.Premul);
        _pixels = SKSurface.Create(info, surface->pixels, surface->pitch);
    }

    public void MarkChanged(SKRectI area)
    {
        area.Intersect(new(0, 0, Width, Height));
        if (area.HasPixels())
            _changed.Add(
                new()
                {
                    x = area.Left,
                    y = area.Top,
                    w = area.Width,
                    h = area.Height,
                }
            );
    }

    /// <summary>Shows what was marked since the last time.</summary>
    public void Present()
    {
        if (_changed.Count == 0)
            return;
        fixed (SDL_Rect* areas = CollectionsMarshal.AsSpan(_changed))
            SDL_UpdateWindowSurfaceRects(window, areas, _changed.Count);
        _changed.Clear();
    }

    public void Dispose() => _pixels?.Dispose();
}
