/*
 * Turns the tile frame by frame by the speed at which it is carried, and runs on after it is let
 * go until it stands nearly upright.
 */
using System.Collections;
using System.Numerics;

namespace Lexaloo.Board;

// A tile that moves leans as it is carried around, and stands up again.
public sealed partial class TileViewModel
{
    private const float MostDegrees = 15;

    // Degrees for a unit a second.
    private const float TiltOfSpeed = 0.05f;
    private const float TiltSpeed = 15;

    private Routine? _tilting;

    private IEnumerator Tilt()
    {
        var previous = Place.LocalPosition;
        var tilt = Quaternion.Identity;
        do
        {
            yield return Wait.Frame;
            var target = Quaternion.Identity;
            // With no time gone the speed can't be divided out.
            if (_isHeld && Clock.Delta > 0)
            {
                // 200 units a second give 10 degrees; from 300 on it stays at 15.
                var speed = (Place.LocalPosition - previous) / Clock.Delta * TiltOfSpeed;
                var (x, y) = (
                    Math.Clamp(speed.X, -MostDegrees, MostDegrees),
                    Math.Clamp(speed.Y, -MostDegrees, MostDegrees)
                );
                target = Angles.ToRotation(new(-y, x, -x));
                previous = Place.LocalPosition;
            }
            tilt = Quaternion.Lerp(tilt, target, MathF.Min(Clock.Delta * TiltSpeed, 1));
            Place.LocalRotation = tilt;
        } while (_isHeld || tilt.W < 0.999999f);
        // The blend only comes near upright, so the small rest is dropped here.
        Place.LocalRotation = Quaternion.Identity;
    }
}
