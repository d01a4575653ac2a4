using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Makes each cell as wide as what is seen of the list, so that each is a page.</summary>
public sealed class HorizontalStretchSizeProvider : Component, IScrollPoolElementSizeProvider
{
    public Vector2 GetExpectedSize(ScrollPoolDriver scrollPoolDriver, Vector2 expectedSize, int index) =>
        expectedSize with
        {
            X = Math.Max(expectedSize.X, scrollPoolDriver.ViewRegion!.Area.Width),
        };
}
