using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Lightbox;

/// <summary>Written as a parameter's name where it has to be true, with ! before it where it must not be, or compared
/// with a number: speed>0.5, speed&lt;0.5, count=3.</summary>
/// <param name="Sign">How the parameter's value lies to the number: 1 above it, 0 on it, -1 below it.</param>
public readonly record struct AnimatorCondition(string Parameter, int Sign, double Number)
    : IParsable<AnimatorCondition>
{
    public static AnimatorCondition Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out var condition)
            ? condition
            : throw new FormatException($"\"{text}\" is no condition.");

    public static bool TryParse(
        [NotNullWhen(true)] string? text,
        IFormatProvider? provider,
        out AnimatorCondition result
    )
    {
        result = default;
        if (string.IsNullOrEmpty(text))
            return false;
        var sign = text.IndexOfAny(['<', '=', '>']);
        if (sign < 0)
        {
            result = text[0] == '!' ? new(text[1..], 0, 0) : new(text, 1, 0);
            return true;
        }
        result = new(text[..sign], text[sign] - '=', 0);
        if (!double.TryParse(text.AsSpan(sign + 1), NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            return false;
        result = result with { Number = number };
        return true;
    }

    internal bool Holds(double value) => value.CompareTo(Number) == Sign;
}
