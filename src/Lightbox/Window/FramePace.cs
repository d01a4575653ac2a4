using static SDL.SDL3;

namespace Lightbox;

/// <summary>Keeps frames at even distances, however many events come: nothing else here waits for the display.</summary>
internal sealed class FramePace
{
    // Waiting precisely wakes the processor each millisecond, so only the end of a pause is waited for like that.
    private const ulong Precise = 2_000_000;

    private ulong _due;

    public void WaitForNext(int framesPerSecond)
    {
        var now = SDL_GetTicksNS();
        _due += 1_000_000_000UL / (ulong)Math.Max(framesPerSecond, 1);
        // Lost time isn't made up for.
        if (_due <= now)
        {
            _due = now;
            return;
        }
        if (_due - now > Precise)
            SDL_DelayNS(_due - now - Precise);
        now = SDL_GetTicksNS();
        if (_due > now)
            SDL_DelayPrecise(_due - now);
    }
}
