namespace Lightbox;

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}
