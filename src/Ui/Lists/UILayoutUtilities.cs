using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Reckons with rectangles whose upper left corner counts. An axis is 0 for across and 1 for up.</summary>
public static class UILayoutUtilities
{
    public static Vector2 CenterVector => new(0.5f);

    private static Vector2 TopLeft => new(0, 1);

    public static Area CreateRectFromTopLeft(Vector2 topLeft, Vector2 size) =>
        new(topLeft.X, topLeft.Y - size.Y, size.X, size.Y);

    public static Vector2 GetTopLeft(Area rect) => new(rect.X, rect.Top);

    public static Vector2 GetBottomRight(Area rect) => new(rect.Right, rect.Y);

    /// <summary>From the upper left corner at 0 to the lower right one at 1.</summary>
    public static Vector2 BoundedLerp(Area rect, float t) => new(rect.X + rect.Width * t, rect.Top - rect.Height * t);

    public static Vector2 GetAxialVector(int axis, float value) => axis == 0 ? new(value, 0) : new(0, value);

    public static Vector2 MaskForAxis(Vector2 target, int axis) => GetAxialVector(axis, target[axis]);

    public static bool IsInAxialBounds(Area rectBounds, Vector2 target, int axis) =>
        axis == 0
            ? target.X >= rectBounds.X && target.X <= rectBounds.Right
            : target.Y >= rectBounds.Y && target.Y <= rectBounds.Top;

    public static bool ContainsInclusive(Area rectBounds, Vector2 target) =>
        IsInAxialBounds(rectBounds, target, 0) && IsInAxialBounds(rectBounds, target, 1);

    /// <param name="position">Of its middle, from the upper left corner of the box above.</param>
    public static void CenterOnPosition(Box rectTransform, Vector2 position)
    {
        rectTransform.Pivot = CenterVector;
        rectTransform.AnchorMin = rectTransform.AnchorMax = TopLeft;
        rectTransform.AnchoredPosition = position;
    }

    /// <summary>Makes it that long along the axis, and as wide as the box above across it.</summary>
    /// <param name="position">Of its upper left corner, from that of the box above.</param>
    public static void AlignAxisWithOrthogonalFlex(
        Box rectTransform,
        int axis,
        Vector2 size,
        Vector2 position = default
    )
    {
        rectTransform.Pivot = TopLeft;
        (rectTransform.AnchorMin, rectTransform.AnchorMax) =
            axis == 1 ? (TopLeft, Vector2.One) : (Vector2.Zero, TopLeft);
        rectTransform.SizeDelta = MaskForAxis(size, axis);
        rectTransform.AnchoredPosition = position;
    }

    /// <summary>How high the origin lies for the one of several that is farthest from it.</summary>
    public static float FindFarthestOffset(IEnumerable<Placement> transforms, Placement originTransform) =>
        transforms.Select(transform => transform.ToLocal(originTransform.Position).Y).MaxBy(MathF.Abs);
}
