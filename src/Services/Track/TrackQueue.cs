using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Track;

/// <summary>Events that leave together. Each stays on the disk until the back end has it.</summary>
internal sealed class TrackQueue : IDisposable
{
    private readonly int _eventsOfBatchId;
    private readonly Func<IReadOnlyList<TrackEvent>, Task<bool>> _send;
    private readonly FileJobStorage<TrackEvent>? _storage;
    private readonly Batcher<TrackEvent> _batcher;
    private string _batchUuid = "";
    private int _nextIndex;
    private bool _isDisposed;

    /// <param name="eventsOfBatchId">How many share an id, which has nothing to do with how many leave together.</param>
    /// <param name="storage">Null when nothing is to be kept.</param>
    /// <param name="send">Tells whether the events are done with.</param>
    public TrackQueue(
        int eventsOfBatchId,
        BatcherSettings settings,
        IHeartBeat heartBeat,
        FileJobStorage<TrackEvent>? storage,
        Func<IReadOnlyList<TrackEvent>, Task<bool>> send
    )
    {
        (_eventsOfBatchId, _storage, _send) = (eventsOfBatchId, storage, send);
        _batcher = new Batcher<TrackEvent>(heartBeat, Send, settings);
        _batcher.Pause();
        if (_storage == null)
            return;
        // They stay in their old file until the batch ends that takes them along.
        _storage.OnJobLoaded += (_, loaded) => _batcher.Add(loaded.Job);
        _storage.Init();
    }

    public event EventHandler<JobBatchEventArgs<TrackEvent>>? BeforeBatch
    {
        add => _batcher.OnBeforeBatch += value;
        remove => _batcher.OnBeforeBatch -= value;
    }

    public event EventHandler<JobDroppedEventArgs<TrackEvent>>? Dropped
    {
        add => _batcher.OnJobDropped += value;
        remove => _batcher.OnJobDropped -= value;
    }

    /// <summary>While nothing can be sent, nothing is taken from the queue.</summary>
    public bool IsOpen
    {
        set
        {
            if (value)
                _batcher.Resume();
            else
                _batcher.Pause();
        }
    }

    public void Stamp(TrackEvent trackEvent)
    {
        if (_batchUuid.Length == 0 || _nextIndex >= _eventsOfBatchId)
            (_batchUuid, _nextIndex) = (Guid.NewGuid().ToString(), 0);
        trackEvent.SetBatch(_batchUuid, _nextIndex++);
    }

    public void Add(TrackEvent trackEvent)
    {
        _batcher.Add(trackEvent);
        _storage?.Store(trackEvent);
    }

    /// <summary>Events that are still on their way are sent again next time.</summary>
    public void Dispose()
    {
        _isDisposed = true;
        _batcher.Dispose();
        _storage?.Dispose();
    }

    private async void Send(IReadOnlyList<TrackEvent> events, Action<BatchRetryType> end)
    {
        var batchId = _storage?.BeginBatch();
        var isDone = await _send(events);
        if (_isDisposed)
            return;
        if (_storage != null && batchId is { } id)
        {
            if (!isDone)
                foreach (var trackEvent in events)
                    _storage.StoreAgain(trackEvent, id);
            _storage.EndBatch(id);
        }
        end(isDone ? BatchRetryType.None : BatchRetryType.CountedRetry);
    }
}
