using System.Numerics;

namespace Lightbox;

/// <summary>Rotations as three angles in degrees: about z first, then x, then y.</summary>
public static class Angles
{
    private const float ToDegrees = 180 / MathF.PI;

    public static Quaternion ToRotation(Vector3 degrees)
    {
        var angle = degrees / ToDegrees;
        return Quaternion.CreateFromYawPitchRoll(angle.Y, angle.X, angle.Z);
    }

    public static Vector3 FromRotation(Quaternion q)
    {
        var sine = 2 * (q.W * q.X - q.Y * q.Z);
        // Looking straight up or down, turns about y and z are the same turn.
        if (MathF.Abs(sine) > 0.99999f)
            return new(Circle(MathF.CopySign(90, sine)), Circle(2 * MathF.Atan2(q.Y, q.W) * ToDegrees), 0);
        return new(
            Circle(MathF.Asin(sine) * ToDegrees),
            Circle(MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)) * ToDegrees),
            Circle(MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)) * ToDegrees)
        );
    }

    private static float Circle(float degrees) => degrees < 0 ? degrees + 360 : degrees;
}
