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

    /// <returns>The id of the batch that ends with this: it holds the jobs since the last call.</returns>
    int BeginBatch();

    /// <summary>Forgets the jobs of a batch. Whoever still has some of them to send, or to send again, stores those first.</summary>
    void EndBatch(int batchId);
}
