namespace Lexaloo.Common.Time;

/// <summary>One fetch of tracked data, which failed unless it is marked before its end.</summary>
public sealed class TimeToLiveTrackerHandle(TimeToLiveTracker tracker) : IDisposable
{
    private bool _success;

    public void MarkSuccessful() => _success = true;

    public void Dispose()
    {
        if (_success)
            tracker.MarkComplete();
        else
            tracker.MarkFailure();
    }
}
