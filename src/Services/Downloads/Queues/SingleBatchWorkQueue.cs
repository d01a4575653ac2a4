namespace Brisko.DLC;

/// <summary>The files of one batch that are still to be fetched. The batch is complete once the last one is.</summary>
public sealed class SingleBatchWorkQueue : IWorkQueue
{
    private readonly BatchSystemConfig config;
    private readonly Queue<BatchEntry> entries;
    private readonly Lock entriesLock = new();
    private int inProgressItemCount;
    private AsyncControlHandle asyncControlHandle = new();

    public SingleBatchWorkQueue(BatchSystemConfig config, Batch batch)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(batch);
        this.config = config;
        Batch = batch;
        entries = new Queue<BatchEntry>(batch.Entries);
        if (entries.Count > 0)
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
            lock (entriesLock)
                return entries.Count > 0;
        }
    }

    public WorkQueueItem? DequeueWorkItem()
    {
        lock (entriesLock)
        {
            if (!entries.TryDequeue(out var entry))
                return null;
            inProgressItemCount++;
            return new WorkQueueItem(Batch, entry, this, asyncControlHandle);
        }
    }

    public void InterruptWorkItem(WorkQueueItem item)
    {
        lock (entriesLock)
        {
            inProgressItemCount--;
            entries.Enqueue(item.BatchEntry);
        }
    }

    public void MarkWorkItemComplete(WorkQueueItem item)
    {
        lock (entriesLock)
        {
            inProgressItemCount--;
            if (inProgressItemCount == 0 && entries.Count == 0)
                Batch.MarkComplete();
        }
    }

    /// <summary>Whoever works on this batch gives it back soon; what is handed out from now on goes on.</summary>
    public void InterruptAllWorkItems()
    {
        config.Logger?.TraceParams("SingleBatchWorkQueue interrupting all work on batch: {0}", Batch.Name);
        lock (entriesLock)
        {
            asyncControlHandle.State = AsyncControlState.Suspend;
            asyncControlHandle = new AsyncControlHandle();
        }
    }
}
