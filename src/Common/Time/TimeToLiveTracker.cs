namespace Lexaloo.Common.Time;

/// <summary>
/// Knows when fetched data must be fetched again. A fetch begins with <see cref="StartTracker"/>, whose handle is
/// disposed at its end.
/// </summary>
/// <param name="trackerId">Names the data.</param>
public sealed class TimeToLiveTracker(string trackerId)
{
    private long _lastModelUpdateUnix;
    private long _lastModelUpdateUnixPrevious;

    public string TrackerId { get; } = trackerId;

    public bool IsTrackingInProgress { get; private set; }

    /// <summary>Data that is being fetched is as fresh as its fetch.</summary>
    public bool IsStale(long timeToLiveSeconds) => TimeUtils.ServerUnix() > _lastModelUpdateUnix + timeToLiveSeconds;

    public TimeToLiveTrackerHandle StartTracker()
    {
        _lastModelUpdateUnix = TimeUtils.ServerUnix();
        IsTrackingInProgress = true;
        return new TimeToLiveTrackerHandle(this);
    }

    public void MarkComplete()
    {
        _lastModelUpdateUnix = _lastModelUpdateUnixPrevious = TimeUtils.ServerUnix();
        IsTrackingInProgress = false;
    }

    /// <summary>Leaves the data as old as it was before the fetch.</summary>
    public void MarkFailure()
    {
        _lastModelUpdateUnix = _lastModelUpdateUnixPrevious;
        IsTrackingInProgress = false;
    }
}
