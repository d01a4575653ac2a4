namespace Brisko.DLC;

/// <summary>Fetches batches on its threads, the most urgent first.</summary>
public class BatchPrioritizationSystem : IDisposable
{
    private readonly BatchSystemConfig _config;
    private readonly MultiBatchWorkQueue _multiBatchWorkQueue;
    private readonly List<FetchThread> _fetchThreads;
    private bool _started;

    public BatchPrioritizationSystem(BatchSystemConfig config, List<FetchThread> fetchThreads)
    {
        ArgumentNullException.ThrowIfNull(config);
        _config = config;
        _fetchThreads = fetchThreads;
        _multiBatchWorkQueue = new MultiBatchWorkQueue(config);
    }

    public int DisposeWaitTimeInMilliseconds { get; set; } = 1000;

    /// <returns>Whether less urgent work had to make way.</returns>
    public virtual bool AddBatch(Batch batch)
    {
        batch.State = BatchState.Pending;
        var interrupted = _multiBatchWorkQueue.AddBatch(batch);
        if (_started)
            WakeThreads();
        return interrupted;
    }

    /// <returns>Whether the batch was there.</returns>
    public virtual bool RemoveBatch(Batch batch) => _multiBatchWorkQueue.RemoveBatch(batch);

    public virtual void Start()
    {
        _started = true;
        _config.Logger?.TraceParams("BatchPrioritizationSystem starting.");
        // Also without work in the queue: a thread that was stopped may be about to give some back.
        WakeThreads();
    }

    /// <returns>False when threads are still busy after the time; they finish on their own.</returns>
    public bool Stop(int waitTimeForThreadExitInMilliseconds)
    {
        if (!_started)
        {
            _config.Logger?.TraceParams("BatchPrioritizationSystem already stopped.");
            return true;
        }
        _started = false;
        _config.Logger?.TraceParams("BatchPrioritizationSystem stopping.");
        foreach (var thread in _fetchThreads)
            thread.Stop();
        var stopped =
            _fetchThreads.Count == 0
            || WaitHandle.WaitAll(
                [.. _fetchThreads.Select(thread => thread.ThreadExitEvent)],
                waitTimeForThreadExitInMilliseconds
            );
        _config.Logger?.TraceParams(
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
        foreach (var thread in _fetchThreads)
            thread.DoWork(_multiBatchWorkQueue);
    }
}
