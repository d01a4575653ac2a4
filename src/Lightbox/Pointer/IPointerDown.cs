namespace Lightbox;

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}
