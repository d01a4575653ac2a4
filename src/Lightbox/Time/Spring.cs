namespace Lightbox;

/// <summary>A pull that ends at rest, without swinging over.</summary>
public static class Spring
{
    /// <param name="distance">How far the aim is away.</param>
    /// <param name="pull">About the seconds that the way takes.</param>
    /// <returns>The way gone in this time.</returns>
    public static float Toward(float distance, ref float speed, float pull, float seconds)
    {
        var frequency = 2 / Math.Max(pull, 0.0001f);
        var left = MathF.Exp(-frequency * seconds);
        var swing = (speed - frequency * distance) * seconds;
        speed = (speed - frequency * swing) * left;
        return distance + (swing - distance) * left;
    }
}
