using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

/// <summary>Sends jobs in batches, and keeps each on the disk until it is done with.</summary>
public class StoredBatcher<T> : IDisposable
    where T : class
{
    private readonly Func<IReadOnlyList<T>, Task<BatchRetryType>> _send;
    private readonly FileJobStorage<T>? _storage;
    private readonly Batcher<T> _batcher;
    private bool _isDisposed;

    /// <param name="storage">Null when nothing is to be kept.</param>
    /// <param name="send">Tells whether the jobs are done with.</param>
    public StoredBatcher(
        BatcherSettings settings,
        IHeartBeat heartBeat,
        FileJobStorage<T>? storage,
        Func<IReadOnlyList<T>, Task<bool>> send
    )
        : this(settings, heartBeat, storage, async jobs =>
            await send(jobs) ? BatchRetryType.None : BatchRetryType.CountedRetry
        ) { }

    /// <param name="storage">Null when nothing is to be kept.</param>
    /// <param name="send">Tells what becomes of the jobs.</param>
    public StoredBatcher(
        BatcherSettings settings,
        IHeartBeat heartBeat,
        FileJobStorage<T>? storage,
        Func<IReadOnlyList<T>, Task<BatchRetryType>> send
    )
    {
        (_storage, _send) = (storage, send);
        _batcher = new Batcher<T>(heartBeat, Send, settings);
        _batcher.Pause();
        if (_storage == null)
            return;
        // Loaded jobs stay in their old file until the batch ends that takes them along.
        _storage.OnJobLoaded += (_, loaded) => _batcher.Add(loaded.Job);
        _storage.Init();
    }

    public event EventHandler<JobBatchEventArgs<T>>? BeforeBatch
    {
        add => _batcher.OnBeforeBatch += value;
        remove => _batcher.OnBeforeBatch -= value;
    }

    public event EventHandler<JobDroppedEventArgs<T>>? Dropped
    {
        add => _batcher.OnJobDropped += value;
        remove => _batcher.OnJobDropped -= value;
    }

    /// <summary>False at first. While nothing can be sent, nothing is taken from the queue.</summary>
    public bool IsOpen
    {
        get => !_batcher.IsPaused;
        set
        {
            if (value)
                _batcher.Resume();
            else
                _batcher.Pause();
        }
    }

    public void Add(T job)
    {
        _batcher.Add(job);
        _storage?.Store(job);
    }

    /// <summary>Doesn't wait for more jobs.</summary>
    public void SendNow()
    {
        if (IsOpen)
            _batcher.SendBatchImmediately();
    }

    /// <summary>Jobs that are still on their way are sent again next time.</summary>
    public void Dispose()
    {
        _isDisposed = true;
        _batcher.Dispose();
        _storage?.Dispose();
        GC.SuppressFinalize(this);
    }

    private async void Send(IReadOnlyList<T> jobs, Action<BatchRetryType> end)
    {
        var batchId = _storage?.BeginBatch();
        var retry = await TrySend(jobs);
        if (_isDisposed)
            return;
        if (_storage != null && batchId is { } id)
        {
            if (retry != BatchRetryType.None)
                foreach (var job in jobs)
                    _storage.StoreAgain(job, id);
            _storage.EndBatch(id);
        }
        end(retry);
    }

    /// <summary>A batch that never ends would hold up all later ones.</summary>
    private async Task<BatchRetryType> TrySend(IReadOnlyList<T> jobs)
    {
        try
        {
            return await _send(jobs);
        }
        catch (Exception e)
        {
            Log<StoredBatcher<T>>.Error(e, "Jobs couldn't be sent, and are tried again");
            return BatchRetryType.CountedRetry;
        }
    }
}
