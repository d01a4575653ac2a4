namespace Lightbox;

public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}
