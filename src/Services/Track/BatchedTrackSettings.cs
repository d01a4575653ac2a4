using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Track;

/// <summary>How events are gathered, and how many of them are too many.</summary>
public sealed record BatchedTrackSettings
{
    public BatcherSettings NormalPrioritySettings { get; init; } = NewQueue();

    public BatcherSettings HighPrioritySettings { get; init; } = NewQueue();

    public BatcherSettings SemiStructuredEventSettings { get; init; } = NewQueue();

    /// <summary>Within the flood time; 0 for any number, as for the other two.</summary>
    public int MaxBatchesSentBeforeFlood { get; init; } = 100;

    public int MaxCallsSentBeforeFlood { get; init; } = 50_000;

    public int MaxCallsQueuedBeforeFlood { get; init; } = 50_000;

    /// <summary>Zero for no limits at all.</summary>
    public TimeSpan FloodTime { get; init; } = TimeSpan.FromMinutes(1);

    /// <summary>Has the back end follow the player's events, which wait until it was asked to.</summary>
    public bool EnableQtrackTrace { get; init; }

    /// <summary>Where the back end is asked for that; empty where it is with the other services.</summary>
    public string AllowListUrl { get; init; } = "";

    /// <summary>The app id under which the kit counts its own events; empty for the app's.</summary>
    public string HeartbeatAppId { get; init; } = "";

    /// <summary>The app to which the back end counts the events; empty for the one that is logged in.</summary>
    public string OverrideAppId { get; init; } = "";

    private static BatcherSettings NewQueue() =>
        new(
            maxQueuedJobs: 10_000,
            maxConcurrentBatches: 1,
            maxBatchSize: 1_000,
            interval: 5,
            maxRetries: 5,
            resetTimerOnNewBatch: true,
            maxStorageUsage: 5 * 1024 * 1024
        );
}
