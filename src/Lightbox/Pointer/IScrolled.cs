namespace Lightbox;

/// <summary>The wheel turned over this object.</summary>
public interface IScrolled
{
    void OnScroll(PointerEvent e);
}
