namespace Lightbox;

/// <summary>Once for all moves of a finger in a frame.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);
}
