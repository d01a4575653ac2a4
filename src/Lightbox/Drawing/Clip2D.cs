using System.Numerics;

namespace Lightbox;

/// <summary>Shows and lets touch what lies below its object only within the object's box.</summary>
public sealed class Clip2D : Component, IHitFilter
{
    public bool IsRaycastLocationValid(Vector2 screenPoint, Camera? eventCamera) =>
        Box?.Contains(screenPoint, eventCamera) ?? true;

    /// <summary>Nothing of the graphic's box lies within all clips above it.</summary>
    internal static bool HidesAll(Graphic graphic)
    {
        if (graphic.Box is not { } box)
            return false;
        for (var at = graphic.Object; at is not null && at.Canvas is not { IsSeparate: true }; at = at.Parent)
        {
            if (at.Get<Clip2D>() is { IsOn: true } && at.Box is { } clip && !Overlap(box, clip))
                return true;
        }
        return false;
    }

    // By their upright bounds in the clip's own space.
    private static bool Overlap(Box box, Box clip)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.Corners(corners);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in corners)
        {
            var point = clip.ToLocal(corner);
            min = Vector2.Min(min, new(point.X, point.Y));
            max = Vector2.Max(max, new(point.X, point.Y));
        }
        return Area.Between(min, max).Overlaps(clip.Area);
    }
}
