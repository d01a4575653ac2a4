using SDL;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>Where a window lies on the desktop: where the player had it, or where there is room. Follows where he puts it.</summary>
internal sealed unsafe class WindowPosition
{
    private readonly SDL_Window* _window;

    /// <summary>While it doesn't fill the screen, and before it was moved there.</summary>
    private (WindowPlace Now, WindowPlace Before) _places;

    /// <param name="former">Counts if it still lies on a screen.</param>
    public WindowPosition(SDL_Window* window, WindowPlace? former)
    {
        _window = window;
        if (former is not { } place || !FindScreens().Any(place.LiesIn))
        {
            FitOnScreen();
            // The window filled a screen that is gone.
            if (former is { IsMaximized: true })
                SDL_MaximizeWindow(_window);
            return;
        }
        SDL_SetWindowPosition(_window, place.X, place.Y);
        // Where it was opened there may have been less room.
        SDL_SetWindowSize(_window, place.Width, place.Height);
        _places = (place, place);
        if (place.IsMaximized)
            SDL_MaximizeWindow(_window);
    }

    /// <summary>None while it is minimised.</summary>
    public WindowPlace? Place =>
        Is(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)
            ? null
            : _places.Now with
            {
                IsMaximized = Is(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED),
            };

    /// <summary>Once a frame.</summary>
    public void Follow()
    {
        int x,
            y,
            width,
            height;
        if (
            Is(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)
            || !SDL_GetWindowPosition(_window, &x, &y)
            || !SDL_GetWindowSize(_window, &width, &height)
        )
            return;
        var place = new WindowPlace(x, y, width, height);
        if (!Is(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED))
            _places = place == _places.Now ? _places : (place, _places.Now);
        // Some systems move it first, and say then that it was maximised.
        else if (place == _places.Now)
            _places.Now = _places.Before;
    }

    private bool Is(SDL_WindowFlags state) => (SDL_GetWindowFlags(_window) & state) != 0;

    private static List<WindowPlace> FindScreens()
    {
        var found = new List<WindowPlace>();
        using var screens = SDL_GetDisplays();
        for (var i = 0; i < screens?.Count; i++)
        {
            SDL_Rect room;
            if (SDL_GetDisplayUsableBounds(screens[i], &room))
                found.Add(new(room.x, room.y, room.w, room.h));
        }
        return found;
    }

    private void FitOnScreen()
    {
        SDL_Rect room;
        int width,
            height,
            top,
            left,
            bottom,
            right;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(_window), &room))
            return;
        SDL_GetWindowSize(_window, &width, &height);
        // Not every system tells of the borders.
        if (!SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right))
            (top, left, bottom, right) = (0, 0, 0, 0);
        var (widest, highest) = (room.w - left - right, room.h - top - bottom);
        if (width <= widest && height <= highest)
            return;
        (width, height) = (Math.Min(width, widest), Math.Min(height, highest));
        SDL_SetWindowSize(_window, width, height);
        // Where the window begins, not its border: centred, the title would lie partly above the screen.
        SDL_SetWindowPosition(_window, room.x + left + (widest - width) / 2, room.y + top + (highest - height) / 2);
    }
}
