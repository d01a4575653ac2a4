namespace Lightbox;

/// <summary>What a text field takes.</summary>
public enum TextKind
{
    Line,

    /// <summary>Several lines: the enter key starts the next one.</summary>
    Lines,

    /// <summary>A line that shows dots in place of its letters.</summary>
    Password,
    Digits,
}
