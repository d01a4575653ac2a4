namespace Lightbox;

/// <summary>What to do when the view has other proportions than the reference size.</summary>
public enum ScaleMatch
{
    /// <summary>Something between fitting the width and fitting the height.</summary>
    WidthOrHeight,

    /// <summary>At least the reference size is visible.</summary>
    Expand,

    /// <summary>At most the reference size is visible.</summary>
    Shrink,
}
