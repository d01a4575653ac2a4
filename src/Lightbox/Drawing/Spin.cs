using System.Numerics;

namespace Lightbox;

/// <summary>Turns its object for as long as it is on.</summary>
public sealed class Spin : Component, IStep
{
    /// <summary>Clockwise.</summary>
    [Set]
    public float DegreesPerSecond { get; set; } = 360;

    public void Step() => Place.LocalEuler -= new Vector3(0, 0, DegreesPerSecond * Clock.Delta);
}
