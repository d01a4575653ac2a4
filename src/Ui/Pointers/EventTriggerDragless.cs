/*
 * Raises the callbacks of the entries in Triggers whose EventID matches the pointer event, in the
 * order of the list. It implements none of the drag interfaces, which is what keeps it out of
 * drags.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a template hear of taps, and leaves drags to the list in which it lies.</summary>
public sealed class EventTriggerDragless : Component, IPointerDown, IPointerUp, IPointerClick
{
    public enum EventTriggerType
    {
        PointerDown = 2,
        PointerUp = 3,
        PointerClick = 4,
    }

    public sealed class Entry
    {
        [Set]
        public EventTriggerType EventID { get; set; } = EventTriggerType.PointerClick;

        [Set]
        public Signal<PointerEvent> Callback { get; set; } = new();
    }

    [Set]
    public List<Entry> Triggers { get; set; } = [];

    public void OnPointerDown(PointerEvent e) => Execute(EventTriggerType.PointerDown, e);

    public void OnPointerUp(PointerEvent e) => Execute(EventTriggerType.PointerUp, e);

    public void OnPointerClick(PointerEvent e) => Execute(EventTriggerType.PointerClick, e);

    private void Execute(EventTriggerType id, PointerEvent e)
    {
        // FindAll gives a new list, so a callback may add or remove triggers without breaking the
        // loop.
        foreach (var entry in Triggers.FindAll(entry => entry.EventID == id))
            entry.Callback.Raise(e);
    }
}
