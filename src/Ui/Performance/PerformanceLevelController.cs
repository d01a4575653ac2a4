namespace Lexaloo.Ui;

/// <summary>
/// Counts frames, and says when there were too few of them for half a minute. What is measured is one place of the game at a
/// time.
/// </summary>
internal sealed class PerformanceLevelController
{
    private const double IntervalSeconds = 10;
    private const double TargetFpsScale = 0.9;
    private const int MaxIntervals = 3;

    private double _seconds;
    private int _frames;
    private int _slowIntervals;

    /// <returns>Whether the device is too slow.</returns>
    public bool Add(double frameSeconds, int targetRate)
    {
        // While time stands still, frames tell nothing of the device.
        if (frameSeconds <= 0)
            return false;
        _seconds += frameSeconds;
        _frames++;
        if (_seconds <= IntervalSeconds)
            return false;
        _slowIntervals = _frames / _seconds >= targetRate * TargetFpsScale ? 0 : _slowIntervals + 1;
        (_seconds, _frames) = (0, 0);
        if (_slowIntervals < MaxIntervals)
            return false;
        _slowIntervals = 0;
        return true;
    }

    public void Reset() => (_seconds, _frames, _slowIntervals) = (0, 0, 0);
}
