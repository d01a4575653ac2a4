namespace Lightbox;

public class Button : Control, IPointerClick
{
    [Set]
    public Signal Clicked { get; set; } = new();

    public void OnPointerClick(PointerEvent e)
    {
        if (IsReactive)
            Clicked.Raise();
    }
}
