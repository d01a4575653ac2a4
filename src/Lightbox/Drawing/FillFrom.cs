namespace Lightbox;

public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>Around the centre, from the top to the right and on.</summary>
    Clockwise,

    /// <summary>Around the centre, from the top to the left and on.</summary>
    Counterclockwise,
}
