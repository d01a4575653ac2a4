/*
 * Keeps a SingleBatchWorkQueue for each added batch, sorted by falling priority, and takes the
 * next item from the first queue that has one. Adding a batch or changing a priority sorts the
 * queues again and suspends work handed out for batches less urgent than that one. Items go back
 * to the single queue that they name, not to this class.
 */
namespace Brisko.DLC;

/// <summary>Hands out the files of the most urgent batch first.</summary>
public sealed class MultiBatchWorkQueue : IWorkQueue
{
    private readonly BatchSystemConfig _config;
    private readonly Lock _queuesLock = new();
    /// <summary>
    /// Reprioritize replaces the whole list, so even reading the field needs _queuesLock.
    /// </summary>
    private List<SingleBatchWorkQueue> _singleBatchQueues = [];

    public MultiBatchWorkQueue(BatchSystemConfig config)
    {
        ArgumentNullException.ThrowIfNull(config);
        _config = config;
    }

    public bool HasWorkItemsAvailable
    {
        get
        {
            lock (_queuesLock)
                return _singleBatchQueues.Exists(queue => queue.HasWorkItemsAvailable);
        }
    }

    /// <returns>Whether less urgent work had to make way.</returns>
    public bool AddBatch(Batch batch)
    {
        var queue = new SingleBatchWorkQueue(_config, batch);
        lock (_queuesLock)
        {
            _config.Logger?.TraceParams("Batch added: {0} with priority: {1}", batch.Name, batch.Priority);
            _singleBatchQueues.Add(queue);
            batch.PriorityChanged += OnBatchPriorityChanged;
            // Reprioritize takes the lock again, which Lock allows to the thread that already
            // holds it.
            return Reprioritize(batch.Priority);
        }
    }

    /// <summary>What is being worked on is still finished.</summary>
    /// <returns>Whether the batch was there.</returns>
    public bool RemoveBatch(Batch batch)
    {
        lock (_queuesLock)
        {
            var index = _singleBatchQueues.FindIndex(queue => queue.Batch == batch);
            if (index < 0)
                return false;
            batch.PriorityChanged -= OnBatchPriorityChanged;
            _singleBatchQueues.RemoveAt(index);
            return true;
        }
    }

    public WorkQueueItem? DequeueWorkItem()
    {
        // Select is lazy, so queues after the first hit aren't asked. Evaluating all of them first
        // would take entries out of their queues and lose them.
        lock (_queuesLock)
            return _singleBatchQueues.Select(queue => queue.DequeueWorkItem()).FirstOrDefault(item => item != null);
    }

    public void InterruptWorkItem(WorkQueueItem item) => throw UseSingleQueue();

    public void MarkWorkItemComplete(WorkQueueItem item) => throw UseSingleQueue();

    /// <summary>Interrupts the work on all batches that are less urgent.</summary>
    /// <returns>Whether there were any.</returns>
    public bool Reprioritize(int priority)
    {
        lock (_queuesLock)
        {
            _config.Logger?.TraceParams("Sorting batches by priority...");
            // The sort is stable: batches of equal priority keep the order they had.
            _singleBatchQueues = [.. _singleBatchQueues.OrderByDescending(queue => queue.Batch.Priority)];
            var interrupted = false;
            foreach (var queue in _singleBatchQueues)
            {
                var batch = queue.Batch;
                _config.Logger?.TraceParams("Sorted: {0}", batch.Name);
                var batchPriority = batch.Priority;
                // Equal priority is no reason to interrupt: a new batch with 3 suspends one with
                // 1, but not those with 3 or 5.
                if (batchPriority >= priority)
                    continue;
                _config.Logger?.TraceParams(
                    "Reprioritizing work on batch {0} ({1} < {2}).",
                    batch.Name,
                    batchPriority,
                    priority
                );
                queue.InterruptAllWorkItems();
                // This is also set if the less urgent batch had no work handed out.
                interrupted = true;
            }
            return interrupted;
        }
    }

    private static NotSupportedException UseSingleQueue() => new("Use SingleBatchWorkQueue instead.");

    private void OnBatchPriorityChanged(object? sender, EventArgs e) => Reprioritize(((Batch)sender!).Priority);
}
