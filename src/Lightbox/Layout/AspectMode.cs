namespace Lightbox;

public enum AspectMode
{
    None,
    WidthControlsHeight,
    HeightControlsWidth,

    /// <summary>As large as fits into the box above.</summary>
    FitInParent,

    /// <summary>As small as covers the box above.</summary>
    CoverParent,
}
