namespace Lightbox;

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}
