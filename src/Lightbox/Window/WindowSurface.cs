using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>
/// The window's own pixels, kept from frame to frame. They are drawn on without a copy where the screen has eight bits a
/// colour; else the system converts them.
/// </summary>
internal sealed unsafe class WindowSurface(SDL_Window* window) : IDisposable
{
    private readonly List<SDL_Rect> _changed = [];
    private SKSurface? _pixels;
    private SDL_Surface* _shown;

    /// <summary>None where what is drawn on is shown itself.</summary>
    private SDL_Surface* _copied;

    public int Width { get; private set; }
    public int Height { get; private set; }

    public SKCanvas Canvas => _pixels!.Canvas;

    /// <summary>The window has other pixels now, and nothing on them.</summary>
    public void Renew()
    {
        Dispose();
        _changed.Clear();
        _shown = SDL_GetWindowSurface(window);
        if (_shown is null)
            throw CannotDraw();
        (Width, Height) = (_shown->w, _shown->h);
        var drawn = _shown;
        if (FindColors(drawn->format) is not { } colors)
        {
            colors = SKColorType.Bgra8888;
            // More than eight bits a colour count as those of a much brighter screen otherwise.
            SDL_SetSurfaceColorspace(_shown, SDL_Colorspace.SDL_COLORSPACE_SRGB);
            drawn = _copied = SDL_CreateSurface(Width, Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
            if (drawn is null)
                throw CannotDraw();
        }
        _pixels = SKSurface.Create(
            new SKImageInfo(Width, Height, colors, SKAlphaType.Premul),
            drawn->pixels,
            drawn->pitch
        );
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
        {
            for (var i = 0; _copied is not null && i < _changed.Count; i++)
                SDL_BlitSurface(_copied, &areas[i], _shown, &areas[i]);
            SDL_UpdateWindowSurfaceRects(window, areas, _changed.Count);
        }
        _changed.Clear();
    }

    public void Dispose()
    {
        _pixels?.Dispose();
        SDL_DestroySurface(_copied);
        _pixels = null;
        _copied = null;
    }

    private static SKColorType? FindColors(SDL_PixelFormat format) =>
        format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 =>
                SKColorType.Rgba8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 =>
                SKColorType.Bgra8888,
            _ => null,
        };

    private static HostProblem CannotDraw() =>
        DisplayProblem.FindLibrary()
        ?? new HostProblem($"The window can't be drawn on: {SDL_GetError()}", HostLack.Display);
}
