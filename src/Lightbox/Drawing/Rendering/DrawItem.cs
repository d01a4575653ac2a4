using System.Numerics;
using SkiaSharp;

namespace Lightbox;

/// <summary>One thing on a layer: a graphic, or a baked layer that stands for many.</summary>
internal struct DrawItem
{
    public IDrawn What;
    public int Version;
    public Area Area;
    public Matrix3x2 ToPixels;
    public float Alpha;
    public int Clip;

    /// <summary>The pixels that it can reach, within its clip.</summary>
    public SKRectI Bounds;

    /// <summary>Its size differs from that in the frame before.</summary>
    public bool Rough;

    /// <summary>Found again in the next list.</summary>
    public bool Kept;

    public readonly bool HasSizeOf(in DrawItem other) =>
        Area.Size == other.Area.Size
        && ToPixels.M11 == other.ToPixels.M11
        && ToPixels.M12 == other.ToPixels.M12
        && ToPixels.M21 == other.ToPixels.M21
        && ToPixels.M22 == other.ToPixels.M22;

    public readonly bool HasPlaceOf(in DrawItem other) =>
        Alpha == other.Alpha && Bounds == other.Bounds && ToPixels == other.ToPixels && Area == other.Area;
}
