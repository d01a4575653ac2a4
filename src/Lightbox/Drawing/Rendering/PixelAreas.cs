using System.Numerics;
using SkiaSharp;

namespace Lightbox;

internal static class PixelAreas
{
    /// <summary>The upright pixels around an area; exact where it stands upright, since that lands on whole pixels.</summary>
    public static SKRectI Around(Area area, in Matrix3x2 toPixels, int margin = 0)
    {
        var a = Vector2.Transform(new(area.X, area.Y), toPixels);
        var b = Vector2.Transform(new(area.Right, area.Top), toPixels);
        var (lower, upper) = (Vector2.Min(a, b), Vector2.Max(a, b));
        if (toPixels is not { M12: 0, M21: 0 })
        {
            var c = Vector2.Transform(new(area.Right, area.Y), toPixels);
            var d = Vector2.Transform(new(area.X, area.Top), toPixels);
            (lower, upper) = (Vector2.Min(lower, Vector2.Min(c, d)), Vector2.Max(upper, Vector2.Max(c, d)));
        }
        return new(
            (int)Snap(lower.X) - margin,
            (int)Snap(lower.Y) - margin,
            (int)Snap(upper.X) + margin,
            (int)Snap(upper.Y) + margin
        );
    }

    /// <summary>The nearest whole pixel; halves go up, so that a shift by whole pixels changes nothing else.</summary>
    public static float Snap(float value) => MathF.Floor(value + 0.5f);

    public static bool HasPixels(this SKRectI area) => area is { Width: > 0, Height: > 0 };

    public static SKRectI Moved(this SKRectI area, int x, int y) =>
        new(area.Left + x, area.Top + y, area.Right + x, area.Bottom + y);
}
