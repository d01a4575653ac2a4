using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>Notes which pointer events reach its object, as "object.event", in the list of the running test.</summary>
public abstract class Handler : Component
{
    public static List<string> Told { get; } = [];

    public Action<PointerEvent>? During;

    protected void Note(string what, PointerEvent e)
    {
        Told.Add($"{Name}.{what}");
        During?.Invoke(e);
    }
}

public sealed class ClickHandler : Handler, IPointerClick
{
    public void OnPointerClick(PointerEvent e) => Note($"click{e.ClickCount}", e);
}

public sealed class PressHandler : Handler, IPointerDown, IPointerUp
{
    public void OnPointerDown(PointerEvent e) => Note("down", e);

    public void OnPointerUp(PointerEvent e) => Note("up", e);
}

public sealed class DragHandler : Handler, IPotentialDrag, IBeginDrag, IDrag, IEndDrag
{
    public void OnInitializePotentialDrag(PointerEvent e) => Note("potential", e);

    public void OnBeginDrag(PointerEvent e) => Note("begin", e);

    public void OnDrag(PointerEvent e) => Note($"drag{e.Delta.X:0}", e);

    public void OnEndDrag(PointerEvent e) => Note("end", e);
}

public sealed class HoverHandler : Handler, IPointerEnter, IPointerExit, IScrolled
{
    public void OnPointerEnter(PointerEvent e) => Note("enter", e);

    public void OnPointerExit(PointerEvent e) => Note("exit", e);

    public void OnScroll(PointerEvent e) => Note($"scroll{e.Wheel.Y:0}", e);
}
