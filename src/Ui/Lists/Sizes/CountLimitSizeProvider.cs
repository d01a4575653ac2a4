using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Makes cells so wide that so many of them are seen at once; 2.5 shows that there are more.</summary>
public sealed class CountLimitSizeProvider : Component, IScrollPoolElementSizeProvider
{
    [Set]
    public float ItemsInViewportCount { get; set; }

    public Vector2 GetExpectedSize(ScrollPoolDriver scrollPoolDriver, Vector2 expectedSize, int index)
    {
        if (ItemsInViewportCount <= 0)
            return expectedSize;
        var gaps = MathF.Floor(ItemsInViewportCount) * scrollPoolDriver.Spacing;
        var room = scrollPoolDriver.ViewRegion!.Area.Width - gaps;
        var width = (room - scrollPoolDriver.BeforePadding - scrollPoolDriver.AfterPadding) / ItemsInViewportCount;
        return expectedSize with { X = Math.Max(expectedSize.X, MathF.Round(width)) };
    }
}
