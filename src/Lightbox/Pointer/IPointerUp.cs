namespace Lightbox;

/// <summary>Goes to the object that got the press, wherever the finger is lifted.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}
