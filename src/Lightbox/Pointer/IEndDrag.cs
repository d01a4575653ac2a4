namespace Lightbox;

public interface IEndDrag
{
    void OnEndDrag(PointerEvent e);
}
