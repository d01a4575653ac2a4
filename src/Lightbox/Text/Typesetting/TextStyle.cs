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
