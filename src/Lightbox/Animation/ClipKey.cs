using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Lightbox;

/// <summary>
/// A value at a time, written time:value or time:value:ease, as in 0.3:-12:OutBack; the numbers of a value stand apart by
/// commas. The ease is that of the way to it.
/// </summary>
[Written("time:value or time:value:ease")]
public readonly record struct ClipKey(float Time, string Value, Ease Ease) : IParsable<ClipKey>
{
    public static ClipKey Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out var key) ? key : throw new FormatException($"\"{text}\" is no key.");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out ClipKey result)
    {
        result = default;
        var parts = text?.Split(':') ?? [];
        if (parts.Length is < 2 or > 3)
            return false;
        if (!float.TryParse(parts[0], NumberStyles.Float, CultureInfo.InvariantCulture, out var time) || time < 0)
            return false;
        var ease = Ease.Unset;
        if (parts.Length == 3 && !Enum.TryParse(parts[2], ignoreCase: true, out ease))
            return false;
        result = new(time, parts[1].Replace(',', ' '), ease);
        return true;
    }
}
