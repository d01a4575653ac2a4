using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Track;

/// <summary>Events that leave together.</summary>
/// <param name="eventsOfBatchId">How many share an id, which has nothing to do with how many leave together.</param>
internal sealed class TrackQueue(
    int eventsOfBatchId,
    BatcherSettings settings,
    IHeartBeat heartBeat,
    FileJobStorage<TrackEvent>? storage,
    Func<IReadOnlyList<TrackEvent>, Task<bool>> send
) : StoredBatcher<TrackEvent>(settings, heartBeat, storage, send)
{
    private string _batchUuid = "";
    private int _nextIndex;

    public void Stamp(TrackEvent trackEvent)
    {
        if (_batchUuid.Length == 0 || _nextIndex >= eventsOfBatchId)
            (_batchUuid, _nextIndex) = (Guid.NewGuid().ToString(), 0);
        trackEvent.SetBatch(_batchUuid, _nextIndex++);
    }
}
