using System.Globalization;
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

    public static readonly Blend<string> Text = new(Reveal, string.Concat, static value => value);

    private static float Shorter(float turn) => MathF.IEEERemainder(turn, 360);

    private static byte Sum(byte a, byte b) => (byte)Math.Min(a + b, 255);

    // Letter by letter the new text takes the place of the old one; a tag comes as a whole.
    private static string Reveal(string old, string text, float share)
    {
        var letters = 0;
        for (var i = 0; i < text.Length; i = AfterLetter(text, i))
            letters++;
        var (end, gone) = (0, 0);
        for (var left = (int)(Math.Clamp(share, 0, 1) * letters); left > 0; left--)
        {
            end = AfterLetter(text, end);
            if (gone < old.Length)
                gone = AfterLetter(old, gone);
        }
        return old.Contains('<') || text.Contains('<') ? text[..end] : text[..end] + old[gone..];
    }

    private static int AfterLetter(string text, int index)
    {
        while (text[index] == '<' && text.IndexOf('>', index) is var end and >= 0)
        {
            index = end + 1;
            if (index == text.Length)
                return index;
        }
        return index + StringInfo.GetNextTextElementLength(text.AsSpan(index));
    }
}
