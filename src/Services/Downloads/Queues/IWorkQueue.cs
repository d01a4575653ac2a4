namespace Brisko.DLC;

public interface IWorkQueue
{
    /// <returns>None when there is nothing to do.</returns>
    WorkQueueItem? DequeueWorkItem();

    /// <summary>Takes an item back that isn't done yet.</summary>
    void InterruptWorkItem(WorkQueueItem item);

    void MarkWorkItemComplete(WorkQueueItem item);
}
