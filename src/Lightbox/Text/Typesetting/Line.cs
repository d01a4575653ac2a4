namespace Lightbox.Typesetting;

/// <summary>The characters that share a line, not yet placed.</summary>
/// <param name="End">Blanks behind it hang over: they are neither measured nor drawn.</param>
/// <param name="Next">Where the next line starts, or the paragraph's end.</param>
/// <param name="GoesOn">The line is cut to its width and ends in an ellipsis.</param>
internal sealed record Line(Paragraph Paragraph, int Start, int End, int Next, float Width, bool GoesOn = false)
{
    public const char SoftHyphen = '\u00AD';

    public bool RunsLeft => Paragraph.Level % 2 == 1;

    /// <summary>At a break the caret belongs to the start of the next line.</summary>
    public int LastCaret => Next == Paragraph.End ? Next : Next - 1;

    /// <summary>It ends within a word, at a hyphen that shows only there.</summary>
    public bool EndsInWord(string text) => Next < Paragraph.End && End > Start && text[End - 1] == SoftHyphen;

    public Line GoingOn(int end) => this with { End = end, Next = Paragraph.End, GoesOn = true };
}
