namespace Lightbox.Typesetting;

/// <summary>How a text is set: its sizes, and the box that it has to fit.</summary>
internal readonly record struct TextFrame(
    float Size,
    float Width = float.PositiveInfinity,
    float Height = float.PositiveInfinity,
    float SmallestSize = 0,
    bool Wrap = false,
    Overflow Overflow = Overflow.Ellipsis,
    Align Align = Align.TopLeft
);
