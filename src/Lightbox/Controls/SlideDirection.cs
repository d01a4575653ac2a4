namespace Lightbox;

/// <summary>The way from the lowest to the highest value.</summary>
public enum SlideDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}
