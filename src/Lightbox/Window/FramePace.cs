using static SDL.SDL3;

namespace Lightbox;

/// <summary>Keeps frames at even distances, however many events come: nothing else here waits for the display.</summary>
internal sealed class FramePace
{
    private ulong _due;

    public void WaitForNext(int framesPerSecond)
    {
        var now = SDL_GetTicksNS();
        _due += 1_000_000_000UL / (ulong)Math.Max(framesPerSecond, 1);
        // Lost time isn't made up for.
        if (_due <= now)
            _due = now;
        else
            SDL_DelayPrecise(_due - now);
    }
}
