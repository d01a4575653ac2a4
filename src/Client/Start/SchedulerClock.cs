using Brisko.Core.Util;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>
/// The scheduler's clock: that of the frames, which stands still on some systems while the machine sleeps, and the time in
/// which it did. So what fell due meanwhile is done with the first frame after it.
/// </summary>
internal sealed class SchedulerClock
{
    /// <summary>A clock that is only put right jumps by less.</summary>
    private static readonly TimeSpan ShortestSleep = TimeSpan.FromMinutes(1);

    private TimeSpan _slept;
    private TimeSpan _lastFrame = Frame;
    private DateTimeOffset _lastTime = TimeUtil.Clock.GetUtcNow();

    private static TimeSpan Frame => TimeSpan.FromSeconds(Clock.RealNow);

    public TimeSpan Read()
    {
        var (frame, time) = (Frame, TimeUtil.Clock.GetUtcNow());
        var missed = time - _lastTime - (frame - _lastFrame);
        if (missed >= ShortestSleep)
            _slept += missed;
        (_lastFrame, _lastTime) = (frame, time);
        return frame + _slept;
    }
}
