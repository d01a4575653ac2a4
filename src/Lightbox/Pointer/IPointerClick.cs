namespace Lightbox;

/// <summary>Pressed and released on the same receiver of clicks, without a drag of another object between.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}
