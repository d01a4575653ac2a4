using Brisko.Core.ErrorHandling;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Track;

/// <summary>Gathers events, and sends them in batches as soon as there are a connection and a player.</summary>
public sealed class BatchedTrackService : TrackServiceBase, IDisposable
{
    private static readonly Task<Result> Done = Task.FromResult(Result.Success());

    private static readonly HashSet<string> HighPriorityCalls =
    [
        "install",
        "milestone",
        "demographic",
        "session",
        "language",
    ];

    private readonly TrackServiceJson _backEnd;
    private readonly ServiceClientBase _serviceClient;
    private readonly NetStatusBase _netStatus;
    private readonly IHeartBeat _heartBeat;
    private readonly TrackAppLoadIdProvider _appLoadIds;
    private readonly AddPlayerToAllowListRequester? _allowList;
    private readonly FloodWindow _queued;
    private readonly FloodWindow _sent;
    private readonly FloodWindow _sentBatches;
    private readonly TrackQueue _normal;
    private readonly TrackQueue _high;
    private readonly TrackQueue _semiStructured;
    private bool _isDisposed;

    /// <param name="openStorage">Opens the one of a name; null where nothing is to be kept.</param>
    internal BatchedTrackService(
        TrackServiceJson backEnd,
        ServiceClientBase serviceClient,
        NetStatusBase netStatus,
        IHeartBeat heartBeat,
        TrackAppLoadIdProvider appLoadIds,
        BatchedTrackSettings settings,
        Func<string, BatcherSettings, FileJobStorage<TrackEvent>>? openStorage
    )
    {
        (_backEnd, _serviceClient, _netStatus, _heartBeat) = (backEnd, serviceClient, netStatus, heartBeat);
        _appLoadIds = appLoadIds;
        _queued = new FloodWindow(settings.MaxCallsQueuedBeforeFlood, settings.FloodTime);
        _sent = new FloodWindow(settings.MaxCallsSentBeforeFlood, settings.FloodTime);
        _sentBatches = new FloodWindow(settings.MaxBatchesSentBeforeFlood, settings.FloodTime);
        if (settings.EnableQtrackTrace)
            _allowList = new AddPlayerToAllowListRequester(serviceClient, settings.AllowListUrl);
        // Before the queues look at it.
        heartBeat.HeartBeat += OpenOrClose;
        _normal = Open("trackCallsNormal", 100, settings.NormalPrioritySettings);
        _high = Open("trackCallsHigh", 50, settings.HighPrioritySettings);
        _semiStructured = Open("trackCallsSemiStructured", 35, settings.SemiStructuredEventSettings);

        TrackQueue Open(string name, int eventsOfBatchId, BatcherSettings queue)
        {
            var storage = openStorage?.Invoke(name, queue);
            var opened = new TrackQueue(eventsOfBatchId, queue, heartBeat, storage, async events =>
            {
                var isDone = await Send(events);
                if (queue != settings.HighPrioritySettings)
                    BatchEnded?.Invoke(isDone);
                return isDone;
            });
            opened.BeforeBatch += HoldFloodsBack;
            opened.Dropped += (_, dropped) => Drop(dropped.Job, CauseOf(dropped));
            return opened;
        }
    }

    public event EventHandler<TrackEventDroppedEventArgs>? TrackEventDropped;

    /// <summary>Tells of each new event.</summary>
    internal event Action<TrackEvent>? EventLogged;

    /// <summary>Tells of each batch but those of high priority whether the back end has it.</summary>
    internal event Action<bool>? BatchEnded;

    public override long CurrentAppLoadId => _appLoadIds.GetCurrent(this);

    internal long ColdAppLoadId => _appLoadIds.Cold;

    /// <summary>Ends at once: what becomes of the event doesn't concern whoever tells it.</summary>
    public override Task<Result> LogEvent(TrackEvent trackEvent)
    {
        if (!Preconditions.False(_isDisposed, "disposed"))
            return Task.FromResult(Result.Error(null, "BatchedTrackService is disposed"));
        trackEvent.Complete("appLoadId", StringUtil.ToStringInvariant(CurrentAppLoadId));
        if (_serviceClient.Session is { HasPlayerId: true } session)
            trackEvent.Complete("playerId", session.PlayerId.ToString());
        var queue = QueueOf(trackEvent);
        queue.Stamp(trackEvent);
        EventLogged?.Invoke(trackEvent);
        if (_queued.Add(1) > 0)
            Drop(trackEvent, TrackEventDroppedCause.CallsQueuedMaxFloodControl);
        else
            queue.Add(trackEvent);
        return Done;
    }

    public override void SendImmediately() => _normal.SendNow();

    public override void InitializeAppLoadId(string action) => _appLoadIds.Initialize(this, action);

    public override void RefreshAppLoadId(string action) => _appLoadIds.Refresh(this, action);

    public void Dispose()
    {
        if (_isDisposed)
            return;
        _isDisposed = true;
        _heartBeat.HeartBeat -= OpenOrClose;
        _allowList?.Dispose();
        _normal.Dispose();
        _high.Dispose();
        _semiStructured.Dispose();
    }

    private static TrackEventDroppedCause CauseOf(JobDroppedEventArgs<TrackEvent> dropped) =>
        Enum.TryParse(dropped.CancelReason, out TrackEventDroppedCause cause)
            ? cause
            : (TrackEventDroppedCause)dropped.Cause;

    private TrackQueue QueueOf(TrackEvent trackEvent) =>
        trackEvent.StructureType != EventStructureType.Structured ? _semiStructured
        : trackEvent.CallTag != null && HighPriorityCalls.Contains(trackEvent.EventName) ? _high
        : _normal;

    private void OpenOrClose() =>
        _normal.IsOpen =
            _high.IsOpen =
            _semiStructured.IsOpen =
                _netStatus.IsOnline
                && _allowList is not { IsRequested: false }
                && _serviceClient is { HasUserAuth: true, Session: { HasPlayerId: true, HasToken: true } };

    private void HoldFloodsBack(object? sender, JobBatchEventArgs<TrackEvent> batch)
    {
        var (excess, cause) =
            _sentBatches.Add(1) > 0
                ? (batch.Jobs.Count, TrackEventDroppedCause.BatchesSentMaxFloodControl)
                : (_sent.Add(batch.Jobs.Count), TrackEventDroppedCause.CallsSentMaxFloodControl);
        foreach (var job in batch.Jobs.TakeLast(excess))
            (job.IsCanceled, job.CancelReason) = (true, $"{cause}");
    }

    private async Task<bool> Send(IReadOnlyList<TrackEvent> events)
    {
        try
        {
            var answer = await _backEnd.LogEvents(events, CurrentAppLoadId);
            return answer.IsSuccessful || !answer.ErrorValue!.IsRetryable;
        }
        catch (Exception e)
        {
            Log<BatchedTrackService>.Error(e, "Exception has been thrown in BatchedTrackService.");
            return false;
        }
    }

    private void Drop(TrackEvent trackEvent, TrackEventDroppedCause cause) =>
        EventsUtil.SafeInvoke(
            TrackEventDropped,
            Log<BatchedTrackService>.Instance,
            this,
            new TrackEventDroppedEventArgs(trackEvent, cause)
        );
}
