using System.Numerics;

namespace Lightbox;

/// <summary>What tweens need to do with values of one type.</summary>
/// <param name="Between">The value at a share of the way, which may lie outside 0 to 1.</param>
/// <param name="Round">To whole units.</param>
internal sealed record Blend<T>(Func<T, T, float, T> Between, Func<T, T, T> Add, Func<T, T> Round)
{
    /// <summary>The end that is meant, seen from the start.</summary>
    public Func<T, T, T> Aim { get; init; } = static (_, end) => end;
}

internal static class Blend
{
    public static readonly Blend<float> Number = new(
        static (a, b, share) => a + (b - a) * share,
        static (a, b) => a + b,
        MathF.Round
    );

    public static readonly Blend<int> Count = new(
        static (a, b, share) => (int)Math.Round(a + ((double)b - a) * share),
        static (a, b) => a + b,
        static value => value
    );

    public static readonly Blend<Vector2> Flat = new(
        static (a, b, share) => a + (b - a) * share,
        static (a, b) => a + b,
        static value => new(MathF.Round(value.X), MathF.Round(value.Y))
    );

    public static readonly Blend<Vector3> Space = new(
        static (a, b, share) => a + (b - a) * share,
        static (a, b) => a + b,
        static value => new(MathF.Round(value.X), MathF.Round(value.Y), MathF.Round(value.Z))
    );

    /// <summary>Angles in degrees, each turned the shorter way.</summary>
    public static readonly Blend<Vector3> Turn = Space with
    {
        Aim = static (start, end) =>
            start + new Vector3(Shorter(end.X - start.X), Shorter(end.Y - start.Y), Shorter(end.Z - start.Z)),
    };

    public static readonly Blend<Color> Shade = new(
        Color.Lerp,
        static (a, b) => new(Sum(a.R, b.R), Sum(a.G, b.G), Sum(a.B, b.B), Sum(a.A, b.A)),
        static value => value
    );

    private static float Shorter(float turn) => MathF.IEEERemainder(turn, 360);

    private static byte Sum(byte a, byte b) => (byte)Math.Min(a + b, 255);
}
