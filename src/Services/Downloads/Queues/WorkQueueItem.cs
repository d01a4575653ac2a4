namespace Brisko.DLC;

/// <param name="Queue">To which the item must be given back, done or not.</param>
/// <param name="AsyncControlHandle">Tells when to leave off.</param>
public sealed record WorkQueueItem(
    Batch Batch,
    BatchEntry BatchEntry,
    IWorkQueue Queue,
    AsyncControlHandle AsyncControlHandle
);
