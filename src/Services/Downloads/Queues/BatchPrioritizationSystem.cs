namespace Brisko.DLC;

/// <summary>Fetches batches on its threads, the most urgent first.</summary>
public class BatchPrioritizationSystem : IDisposable
{
    private readonly BatchSystemConfig config;
    private readonly MultiBatchWorkQueue multiBatchWorkQueue;
    private readonly List<FetchThread> fetchThreads;
    private bool started;

    public BatchPrioritizationSystem(BatchSystemConfig config, List<FetchThread> fetchThreads)
    {
        ArgumentNullException.ThrowIfNull(config);
        this.config = config;
        this.fetchThreads = fetchThreads;
        multiBatchWorkQueue = new MultiBatchWorkQueue(config);
    }

    public int DisposeWaitTimeInMilliseconds { get; set; } = 1000;

    /// <returns>Whether less urgent work had to make way.</returns>
    public virtual bool AddBatch(Batch batch)
    {
        batch.State = BatchState.Pending;
        var interrupted = multiBatchWorkQueue.AddBatch(batch);
        if (started)
            WakeThreads();
        return interrupted;
    }

    /// <returns>Whether the batch was there.</returns>
    public virtual bool RemoveBatch(Batch batch) => multiBatchWorkQueue.RemoveBatch(batch);

    public virtual void Start()
    {
        started = true;
        config.Logger?.TraceParams("BatchPrioritizationSystem starting.");
        if (multiBatchWorkQueue.HasWorkItemsAvailable)
            WakeThreads();
    }

    /// <returns>False when threads are still busy after the time; they finish on their own.</returns>
    public bool Stop(int waitTimeForThreadExitInMilliseconds)
    {
        if (!started)
        {
            config.Logger?.TraceParams("BatchPrioritizationSystem already stopped.");
            return true;
        }
        started = false;
        config.Logger?.TraceParams("BatchPrioritizationSystem stopping.");
        foreach (var thread in fetchThreads)
            thread.Stop();
        var stopped =
            fetchThreads.Count == 0
            || WaitHandle.WaitAll(
                [.. fetchThreads.Select(thread => thread.ThreadExitEvent)],
                waitTimeForThreadExitInMilliseconds
            );
        config.Logger?.TraceParams(
            stopped
                ? "BatchPrioritizationSystem stopped successfully."
                : "BatchPrioritizationSystem timed out while stopping."
        );
        return stopped;
    }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (disposing)
            Stop(DisposeWaitTimeInMilliseconds);
    }

    private void WakeThreads()
    {
        foreach (var thread in fetchThreads)
            thread.DoWork(multiBatchWorkQueue);
    }
}
