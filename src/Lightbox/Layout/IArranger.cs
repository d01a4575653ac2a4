namespace Lightbox;

/// <summary>Sizes its own box, or places its children, when the layout comes by: first the widths, then the heights.</summary>
public interface IArranger
{
    void Arrange(int axis);
}
