using System.Globalization;

namespace Lightbox.Typesetting;

/// <summary>A share of something and a fixed part, as "80%", "1.5em", "+2" and "20" write them.</summary>
internal readonly record struct Length(float Fixed, float Ems = 0, float Share = 0)
{
    /// <summary>Beyond, a text is wider than any surface.</summary>
    private const float Most = 10_000;

    public float From(float whole, float em) => Fixed + Ems * em + Share * whole;

    public static Length? Parse(string text) =>
        text switch
        {
            [.. var share, '%'] when Number(share) is { } value => new Length(0, Share: value / 100),
            [.. var ems, 'e', 'm'] when Number(ems) is { } value => new Length(0, Ems: value),
            ['+' or '-', ..] when Number(text) is { } value => new Length(value, Ems: 1),
            _ when Number(text) is { } value => new Length(value),
            _ => null,
        };

    private static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && Math.Abs(value) <= Most
            ? value
            : null;
}
