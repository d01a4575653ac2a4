namespace Lightbox;

/// <summary>The object pressed, or one below it, may be dragged from now on.</summary>
public interface IPotentialDrag
{
    void OnInitializePotentialDrag(PointerEvent e);
}
