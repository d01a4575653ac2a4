namespace Brisko.Plenk.Services.Common;

/// <summary>
/// Keeps jobs for the next start of the app. The owner listens first, then calls <see cref="Init"/>, and makes all calls
/// from the main thread.
/// </summary>
public interface IBatchedJobStorage<T>
{
    /// <summary>Raised on the main thread for each job that an earlier run has left. The owner takes it up again.</summary>
    event EventHandler<JobEventArgs<T>>? OnJobLoaded;

    /// <summary>Raised on the main thread when the device has no room left.</summary>
    event EventHandler<InsufficientJobStorageEventArgs<T>>? OnInsufficientJobStorage;

    bool IsDisposed { get; }

    void Init();

    void Store(T job);

    /// <summary>
    /// Keeps a job that a batch took along but could not deliver, until the batch is ended that takes it along next. Call it
    /// before <see cref="EndBatch"/>: the job is stored once, whenever the app is killed.
    /// </summary>
    void StoreAgain(T job, int batchId);

    /// <returns>The id of the batch that ends with this: it holds the jobs since the last call.</returns>
    int BeginBatch();

    /// <summary>Forgets the jobs of a batch but those that were stored again.</summary>
    void EndBatch(int batchId);
}
