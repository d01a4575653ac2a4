/*
 * Hands a dropped event and its cause to event handlers, fixed at construction.
 */
namespace Brisko.Plenk.Services.Track;

public sealed class TrackEventDroppedEventArgs(TrackEvent droppedEvent, TrackEventDroppedCause cause) : EventArgs
{
    public TrackEvent DroppedEvent { get; } = droppedEvent;

    public TrackEventDroppedCause Cause { get; } = cause;
}
