using System.Diagnostics.CodeAnalysis;
using Lightbox.Templates;

namespace Lightbox;

/// <summary>One number, or any between two.</summary>
[Written("one number, or the least and the most")]
public readonly record struct Between(float Min, float Max) : IParsable<Between>
{
    public static implicit operator Between(float value) => new(value, value);

    public static Between Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out var range) ? range : throw new FormatException($"\"{text}\" is no range.");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out Between result)
    {
        var numbers = TemplateText.Numbers(text ?? "");
        result = numbers is [var min, ..] ? new(min, numbers[^1]) : default;
        return numbers is { Length: 1 or 2 };
    }

    internal float Pick(Random chance) => Min + (Max - Min) * chance.NextSingle();

    /// <summary>One of a few values, so that what depends on them can be kept and used again.</summary>
    internal float Pick(Random chance, int values) => Min + (Max - Min) * chance.Next(values) / Math.Max(values - 1, 1);
}
