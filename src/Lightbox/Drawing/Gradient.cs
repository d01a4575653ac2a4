/*
 * Keeps two sorted lists of keys, one for colour and one for alpha, and blends between the
 * neighbours of a time in each. `At` joins both results, so the alpha within a colour key counts
 * only when `TryParse` turns it into alpha keys. The keys are copied and sorted once in the
 * constructor; lookups and comparisons rely on that order.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Lightbox.Templates;

namespace Lightbox;

/// <summary>
/// Colours that pass into one another from 0 to 1. Their alpha has keys of its own, written as numbers; where there are
/// none, each colour brings its own.
/// </summary>
[Written("0:#RRGGBB 0.5:#RRGGBB 1:#RRGGBB, with keys such as 1:0.5 for the alpha")]
public sealed class Gradient : IParsable<Gradient>, IEquatable<Gradient>
{
    private readonly GradientColorKey[] _colors;
    private readonly GradientAlphaKey[] _alphas;

    public Gradient(IEnumerable<GradientColorKey> colors, IEnumerable<GradientAlphaKey> alphas)
    {
        _colors = InOrder(colors, static key => key.Time);
        _alphas = InOrder(alphas, static key => key.Time);
    }

    public IReadOnlyList<GradientColorKey> ColorKeys => _colors;
    public IReadOnlyList<GradientAlphaKey> AlphaKeys => _alphas;

    /// <summary>Beyond its ends it has their colours.</summary>
    public Color At(float time) => ColorAt(time).WithAlpha(AlphaAt(time));

    public static Gradient Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out var gradient)
            ? gradient
            : throw new FormatException($"\"{text}\" is no gradient.");

    public static bool TryParse(
        [NotNullWhen(true)] string? text,
        IFormatProvider? provider,
        [NotNullWhen(true)] out Gradient? result
    )
    {
        result = null;
        var colors = new List<GradientColorKey>();
        var alphas = new List<GradientAlphaKey>();
        foreach (var word in TemplateText.Words(text ?? ""))
        {
            // Each word is exactly one time and one value; a single bad word fails the whole text.
            if (word.Split(':') is not [var when, var what] || !TryNumber(when, out var time) || time is < 0 or > 1)
                return false;
            // A value that is no colour may still be an alpha, so "1:0.5" ends up among the alpha
            // keys.
            if (Color.TryParse(what, provider, out var color))
                colors.Add(new(time, color));
            else if (TryNumber(what, out var alpha))
                alphas.Add(new(time, alpha));
            else
                return false;
        }
        // Alpha keys alone are not enough in text, though the constructor accepts empty lists.
        if (colors.Count == 0)
            return false;
        // The colours' own alphas become keys at the same times: #RRGGBB gives 1, and an alpha
        // byte of 51 gives 0.2.
        if (alphas.Count == 0)
            alphas.AddRange(colors.Select(static key => new GradientAlphaKey(key.Time, key.Color.A / 255f)));
        result = new Gradient(colors, alphas);
        return true;
    }

    public bool Equals(Gradient? other) =>
        other is not null
        && _colors.AsSpan().SequenceEqual(other._colors)
        && _alphas.AsSpan().SequenceEqual(other._alphas);

    public override bool Equals(object? obj) => Equals(obj as Gradient);

    /// <summary>
    /// Gradients that differ only between their ends can share a hash; `Equals` tells them apart.
    /// Equal ones have the same counts and end colours, hence the same hash.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(_colors.Length, _alphas.Length, At(0), At(1));

    // The library's sorting is compiled anew for such keys at each start, which takes 20 ms. There are only a few of them.
    private static T[] InOrder<T>(IEnumerable<T> keys, Func<T, float> timeOf)
    {
        T[] sorted = [.. keys];
        for (var i = 1; i < sorted.Length; i++)
        {
            // Only a strictly later key moves back, so keys with equal times stay in the order
            // given. Two colours at 0.5 thus make a hard step from the first to the second.
            for (var j = i; j > 0 && timeOf(sorted[j - 1]) > timeOf(sorted[j]); j--)
                (sorted[j - 1], sorted[j]) = (sorted[j], sorted[j - 1]);
        }
        return sorted;
    }

    /// <summary>
    /// The invariant culture keeps the dot as decimal sign on each machine, whatever provider the
    /// caller passes.
    /// </summary>
    private static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    // Between which keys a time lies, and how far it is on the way.
    private static (int From, int To, float Share) Around<T>(T[] keys, Func<T, float> timeOf, float time)
    {
        // Needs sorted keys, and at least one: with none, the branch for times past the end would
        // return index -1. Callers deal with empty lists first.
        var next = Array.FindIndex(keys, key => timeOf(key) >= time);
        if (next == 0)
            return (0, 0, 0);
        if (next < 0)
            return (keys.Length - 1, keys.Length - 1, 0);
        var start = timeOf(keys[next - 1]);
        // The earlier key lies strictly before the time, so the divisor is above zero. With keys
        // at 0, 0.5 and 1, a time of 0.75 gives (1, 2, 0.5).
        return (next - 1, next, (time - start) / (timeOf(keys[next]) - start));
    }

    private Color ColorAt(float time)
    {
        if (_colors.Length == 0)
            return Color.White;
        var (from, to, share) = Around(_colors, static key => key.Time, time);
        return Color.Lerp(_colors[from].Color, _colors[to].Color, share);
    }

    private float AlphaAt(float time)
    {
        // Without alpha keys the gradient is opaque.
        if (_alphas.Length == 0)
            return 1;
        var (from, to, share) = Around(_alphas, static key => key.Time, time);
        return float.Lerp(_alphas[from].Alpha, _alphas[to].Alpha, share);
    }
}
