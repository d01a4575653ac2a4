/*
 * Numbers the reasons for which an event is dropped instead of delivered.
 */
namespace Brisko.Plenk.Services.Track;

public enum TrackEventDroppedCause
{
    QueueSizeExceeded = 0,
    MaxRetriesReached = 1,
    Canceled = 2,
    CallsSentMaxFloodControl = 3,
    CallsQueuedMaxFloodControl = 4,
    BatchesSentMaxFloodControl = 5,
}
