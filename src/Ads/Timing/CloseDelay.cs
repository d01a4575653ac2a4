/*
 * Counts down until an ad may be closed and tells the callback of each change. Start sets the
 * time, and Pause and Resume stop and continue it with what is left.
 */
using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>After how long the player may leave an ad. It rests while the ad does.</summary>
internal sealed class CloseDelay(Action<bool> changed)
{
    private TaskDelayer? _timer;
    private double _remaining;
    private long _start;

    public bool IsAllowed { get; private set; }

    public void Start(double seconds)
    {
        _timer?.Cancel();
        _timer = null;
        _remaining = seconds;
        // Must come before Resume, which does nothing while closing is allowed.
        Set(allowed: false);
        Resume();
    }

    public void Pause()
    {
        if (_timer is null)
            return;
        _timer.Cancel();
        _timer = null;
        // Of 5 seconds, a pause after 2 leaves 3 for the next Resume.
        _remaining -= TimeUtil.Clock.GetElapsedTime(_start).TotalSeconds;
    }

    public void Resume()
    {
        if (IsAllowed || _timer is not null)
            return;
        _start = TimeUtil.Clock.GetTimestamp();
        if (_remaining > 0)
            _timer = new(_remaining, () => Set(allowed: true));
        else
            Set(allowed: true);
    }

    /// <summary>
    /// Stops the countdown without telling the callback or changing IsAllowed.
    /// </summary>
    public void End()
    {
        _timer?.Cancel();
        _timer = null;
    }

    private void Set(bool allowed)
    {
        IsAllowed = allowed;
        changed(allowed);
    }
}
