/*
 * Raises Clicked for a click while it reacts, and lets the face rise while the held pointer is
 * outside.
 */
namespace Lightbox;

public class Button : Control, IPointerClick, IPointerEnter, IPointerExit
{
    [Set]
    public Signal Clicked { get; set; } = new();

    // It shows whether letting go here would count.
    public void OnPointerEnter(PointerEvent e)
    {
        // A pointer pressed elsewhere and dragged here sinks nothing.
        if (e.Pressed == Object)
            Press(IsReactive);
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (e.Pressed == Object)
            Press(false);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (IsReactive)
            Clicked.Raise();
    }
}
