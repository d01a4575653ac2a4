namespace Lightbox;

/// <summary>Where something stands in its box; without a word for the height it is centred upright.</summary>
public enum Align
{
    Left,
    Center,
    Right,
    TopLeft,
    Top,
    TopRight,
    BottomLeft,
    Bottom,
    BottomRight,
}
