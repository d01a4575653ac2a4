namespace Lightbox;

public enum Edge
{
    Left,
    Right,
    Top,
    Bottom,
}
