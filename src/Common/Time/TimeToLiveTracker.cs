namespace Lexaloo.Common.Time;

/// <summary>
/// Knows when fetched data must be fetched again. A fetch begins with <see cref="StartTracker"/>, whose handle is
/// disposed at its end.
/// </summary>
/// <param name="trackerId">Names the data.</param>
public sealed class TimeToLiveTracker(string trackerId)
{
    public string TrackerId { get; } = trackerId;

    /// <summary>When the data was fetched, or when the fetch under way began, by the server's clock. 0 makes it stale.</summary>
    public long LastModelUpdateUnix { get; set; }

    /// <summary>What counts again when the fetch under way fails.</summary>
    public long LastModelUpdateUnixPrevious { get; set; }

    public bool IsTrackingInProgress { get; private set; }

    /// <summary>Data that is being fetched is as fresh as its fetch.</summary>
    public bool IsStale(long timeToLiveSeconds) =>
        TimeUtils.IsLongAgo(LastModelUpdateUnix, timeToLiveSeconds, TimeUtils.ServerUnix());

    public TimeToLiveTrackerHandle StartTracker()
    {
        LastModelUpdateUnix = TimeUtils.ServerUnix();
        IsTrackingInProgress = true;
        return new TimeToLiveTrackerHandle(this);
    }

    public void MarkComplete()
    {
        LastModelUpdateUnix = LastModelUpdateUnixPrevious = TimeUtils.ServerUnix();
        IsTrackingInProgress = false;
    }

    /// <summary>Leaves the data as old as it was before the fetch.</summary>
    public void MarkFailure()
    {
        LastModelUpdateUnix = LastModelUpdateUnixPrevious;
        IsTrackingInProgress = false;
    }
}
