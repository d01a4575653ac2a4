using System.Numerics;
using SkiaSharp;

namespace Lightbox;

/// <summary>An area outside of which nothing shows, within another one.</summary>
internal readonly record struct DrawClip(int Outer, Area Area, Matrix3x2 ToPixels, SKRectI Bounds)
{
    public bool IsUpright => ToPixels is { M12: 0, M21: 0 };
}
