/*
 * Lets Skia draw straight into the memory of the window's SDL surface, and shows only the areas
 * marked as changed. Renew has to run before anything else, and again once the window is resized,
 * because Canvas, Width and Height come from it. MarkChanged then collects areas until Present
 * passes them on together and empties the list.
 */
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>The window's own pixels, drawn on without a copy.</summary>
internal sealed unsafe class PixelSurface(SDL_Window* window) : WindowSurface
{
    private readonly List<SDL_Rect> _changed = [];
    private SKSurface? _pixels;

    public override SKCanvas Canvas => _pixels!.Canvas;

    public override void Renew()
    {
        _pixels?.Dispose();
        _changed.Clear();
        var surface = SDL_GetWindowSurface(window);
        if (surface is null)
            throw new HostProblem($"The window can't be drawn on: {SDL_GetError()}", HostLack.Display);
        (Width, Height) = (surface->w, surface->h);
        // SDL names channels from the highest bits down, Skia by their order in memory, so on a
        // little-endian processor ABGR8888 is Rgba8888.
        var format = surface->format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 =>
                SKColorType.Rgba8888,
            _ => SKColorType.Bgra8888,
        };
        var info = new SKImageInfo(Width, Height, format, SKAlphaType.Premul);
        _pixels = SKSurface.Create(info, surface->pixels, surface->pitch);
    }

    public override void MarkChanged(SKRectI area)
    {
        // Cut to the surface: at a width of 800, an area from 790 to 820 becomes 10 wide.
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

    public override void Present()
    {
        if (_changed.Count == 0)
            return;
        fixed (SDL_Rect* areas = CollectionsMarshal.AsSpan(_changed))
            SDL_UpdateWindowSurfaceRects(window, areas, _changed.Count);
        _changed.Clear();
    }

    public override void Dispose() => _pixels?.Dispose();
}
