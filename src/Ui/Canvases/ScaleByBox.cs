using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>How large something is, for the size of a box.</summary>
public sealed class ScaleByBox
{
    public enum ScaleType
    {
        Width,
        Height,

        /// <summary>Whichever of both leaves less room.</summary>
        Tighter,
    }

    [Set]
    public ScaleType ScaleByType { get; set; }

    /// <summary>The size that stands for the usual scale.</summary>
    [Set]
    public Vector2 BaseWidthHeight { get; set; }

    [Set]
    public float Scale { get; set; } = 1;

    [Set]
    public Vector2 MinMaxScale { get; set; } = new(0.5f, 1.5f);

    public float For(Vector2 size)
    {
        var shares = size / BaseWidthHeight;
        var share = ScaleByType switch
        {
            ScaleType.Width => shares.X,
            ScaleType.Height => shares.Y,
            _ => Math.Min(shares.X, shares.Y),
        };
        return Math.Clamp(share * Scale, MinMaxScale.X, MinMaxScale.Y);
    }
}
