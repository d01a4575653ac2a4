using System.Numerics;
using SkiaSharp;

namespace Lightbox;

internal static class SkiaMatrices
{
    public static SKMatrix ToSkia(this in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    /// <summary>What remains of a turn in space when it is looked at from the front.</summary>
    public static Matrix3x2 Flatten(this in Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);

    public static Matrix4x4 Unflatten(this in Matrix3x2 m) => new(m);
}
