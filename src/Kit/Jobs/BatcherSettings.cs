namespace Brisko.Core.Util;

/// <summary>What a <see cref="Batcher{TJob}"/> goes by. Changes count at once.</summary>
/// <param name="interval">In seconds.</param>
public class BatcherSettings(
    int maxQueuedJobs = 64000,
    int maxConcurrentBatches = 16,
    int maxBatchSize = 2000,
    float interval = 5,
    int maxRetries = 3,
    bool resetTimerOnNewBatch = false,
    long maxStorageUsage = -1
)
{
    /// <summary>The oldest jobs beyond this are dropped.</summary>
    public int MaxQueuedJobs { get; set; } = maxQueuedJobs;

    /// <summary>How many batches may be on their way at a time.</summary>
    public int MaxConcurrentBatches { get; set; } = maxConcurrentBatches;

    /// <summary>This many jobs leave without waiting for the interval.</summary>
    public int MaxBatchSize { get; set; } = maxBatchSize;

    public int MaxRetries { get; set; } = maxRetries;

    /// <summary>How long fewer jobs wait for company.</summary>
    public TimeSpan IntervalTimeSpan { get; set; } = TimeSpan.FromMilliseconds(Math.Round(interval * 1000.0));

    /// <summary>Whether the first job after an empty queue waits a whole interval.</summary>
    public bool ResetTimerOnNewBatch { get; set; } = resetTimerOnNewBatch;

    /// <summary>In bytes, for those who store jobs; less than 0 for no limit.</summary>
    public long MaxStorageUsage { get; set; } = maxStorageUsage;
}
