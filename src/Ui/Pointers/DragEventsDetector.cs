/*
 * Passes each drag callback on to the signal of the same name; the interface methods are explicit
 * because the signals already take those names in the class.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a template hear of drags.</summary>
public sealed class DragEventsDetector : Component, IBeginDrag, IDrag, IEndDrag
{
    [Set]
    public Signal<PointerEvent> OnBeginDrag { get; set; } = new();

    [Set]
    public Signal<PointerEvent> OnDrag { get; set; } = new();

    [Set]
    public Signal<PointerEvent> OnEndDrag { get; set; } = new();

    void IBeginDrag.OnBeginDrag(PointerEvent e) => OnBeginDrag.Raise(e);

    void IDrag.OnDrag(PointerEvent e) => OnDrag.Raise(e);

    void IEndDrag.OnEndDrag(PointerEvent e) => OnEndDrag.Raise(e);
}
