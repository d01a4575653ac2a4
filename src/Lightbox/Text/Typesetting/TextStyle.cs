namespace Lightbox.Typesetting;

/// <summary>How a part of a text differs from its label.</summary>
internal sealed record TextStyle
{
    public static readonly TextStyle Plain = new();

    public Color? Color { get; init; }
    public bool Bold { get; init; }
    public bool Italic { get; init; }

    /// <summary>From the start of the line.</summary>
    public Length Indent { get; init; }

    /// <summary>Null: the label's size.</summary>
    public Length? Size { get; init; }

    /// <summary>The number of the link among the text's links, or -1.</summary>
    public int Link { get; init; } = -1;

    public float SizeFrom(float label) => Size?.From(label, label) ?? label;
}

/// <summary>A share of something and a fixed part, as "80%", "1.5em", "+2" and "20" write them.</summary>
internal readonly record struct Length(float Fixed, float Ems = 0, float Share = 0)
{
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
        float.TryParse(
            text,
            System.Globalization.NumberStyles.Float,
            System.Globalization.CultureInfo.InvariantCulture,
            out var value
        )
            ? value
            : null;
}
