namespace Lightbox;

/// <summary>What a raster shows, its size aside.</summary>
/// <param name="Part">In the texture's pixels, from its lower left corner.</param>
/// <param name="Tint">Multiplies the colours; its alpha doesn't count.</param>
internal readonly record struct RasterSource(Texture Texture, Area Part, Color Tint)
{
    public Color Tint { get; } = Tint with { A = 255 };

    /// <summary>Degrees by which it is turned about its middle.</summary>
    public int Turn { get; init; }

    /// <summary>Left and right are exchanged.</summary>
    public bool IsMirrored { get; init; }

    /// <summary>Only the disc in it shows.</summary>
    public bool IsRound { get; init; }

    public Recolouring? Look { get; init; }

    /// <summary>Multiplies the colours too.</summary>
    public Fade? Fade { get; init; }

    /// <summary>Lies over it, wherever it isn't transparent.</summary>
    public Texture? Pattern { get; init; }
    public Area PatternPart { get; init; }
}
