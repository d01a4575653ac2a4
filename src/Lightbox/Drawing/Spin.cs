using System.Numerics;

namespace Lightbox;

/// <summary>Turns its object about the middle for as long as it is on.</summary>
public sealed class Spin : Component, IStep
{
    /// <summary>Clockwise.</summary>
    [Set]
    public float DegreesPerSecond { get; set; } = 360;

    public void Step() => Place.LocalEuler -= new Vector3(0, 0, DegreesPerSecond * Clock.Delta);

    // Whichever edge holds it.
    protected override void OnCreated()
    {
        if (Box is not { } box)
            return;
        var (lower, upper) = (box.OffsetMin, box.OffsetMax);
        box.Pivot = new Vector2(0.5f);
        (box.OffsetMin, box.OffsetMax) = (lower, upper);
    }
}
