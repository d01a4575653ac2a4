namespace Lightbox;

/// <summary>Many particles at once.</summary>
public sealed class ParticleBurst
{
    /// <summary>Seconds after the emission began.</summary>
    [Set]
    public float At { get; set; }

    [Set]
    public int Count { get; set; }
}
