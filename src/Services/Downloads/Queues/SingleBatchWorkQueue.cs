namespace Brisko.DLC;

/// <summary>The files of one batch that are still to be fetched. The batch is complete once the last one is.</summary>
public sealed class SingleBatchWorkQueue : IWorkQueue
{
    private readonly BatchSystemConfig _config;
    private readonly Queue<BatchEntry> _entries;
    private readonly Lock _entriesLock = new();
    private int _inProgressItemCount;
    private AsyncControlHandle _asyncControlHandle = new();

    public SingleBatchWorkQueue(BatchSystemConfig config, Batch batch)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(batch);
        _config = config;
        Batch = batch;
        _entries = new Queue<BatchEntry>(batch.Entries);
        if (_entries.Count > 0)
            return;
        config.Logger?.WarningParams("SingleBatchWorkQueue was created for an empty batch: {0}", batch.Name);
        batch.MarkComplete();
    }

    public Batch Batch { get; }

    /// <summary>Leaves out what is being worked on.</summary>
    public bool HasWorkItemsAvailable
    {
        get
        {
            lock (_entriesLock)
                return _entries.Count > 0;
        }
    }

    public WorkQueueItem? DequeueWorkItem()
    {
        lock (_entriesLock)
        {
            if (!_entries.TryDequeue(out var entry))
                return null;
            _inProgressItemCount++;
            // The work was stopped, and now it goes on.
            if (_asyncControlHandle.State == AsyncControlState.Suspend)
                _asyncControlHandle = new AsyncControlHandle();
            return new WorkQueueItem(Batch, entry, this, _asyncControlHandle);
        }
    }

    public void InterruptWorkItem(WorkQueueItem item)
    {
        lock (_entriesLock)
        {
            _inProgressItemCount--;
            _entries.Enqueue(item.BatchEntry);
        }
    }

    public void MarkWorkItemComplete(WorkQueueItem item)
    {
        lock (_entriesLock)
        {
            _inProgressItemCount--;
            if (_inProgressItemCount == 0 && _entries.Count == 0)
                Batch.MarkComplete();
        }
    }

    /// <summary>Whoever works on this batch gives it back soon; what is handed out from now on goes on.</summary>
    public void InterruptAllWorkItems()
    {
        _config.Logger?.TraceParams("SingleBatchWorkQueue interrupting all work on batch: {0}", Batch.Name);
        lock (_entriesLock)
        {
            _asyncControlHandle.State = AsyncControlState.Suspend;
            _asyncControlHandle = new AsyncControlHandle();
        }
    }
}
