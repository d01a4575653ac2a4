namespace Lightbox.Typesetting;

/// <summary>The characters that share a line, not yet placed.</summary>
/// <param name="End">Blanks behind it hang over: they are neither measured nor drawn.</param>
/// <param name="Next">Where the next line starts, or the paragraph's end.</param>
/// <param name="GoesOn">The line is cut to its width and ends in an ellipsis.</param>
internal sealed record Line(Paragraph Paragraph, int Start, int End, int Next, float Width, bool GoesOn = false)
{
    public const char SoftHyphen = '\u00AD';

    public bool RunsLeft => Paragraph.Level % 2 == 1;

    /// <summary>At a break without a blank, this and the next line share a place.</summary>
    public CaretPlace LastCaret =>
        Next == Paragraph.End ? new(Next)
        : End < Next ? new(Next - 1)
        : new(Next, IsAtLineEnd: true);

    /// <summary>It ends within a word, at a hyphen that shows only there.</summary>
    public bool EndsInWord(string text) => Next < Paragraph.End && End > Start && text[End - 1] == SoftHyphen;

    public Line GoingOn(int end) => this with { End = end, Next = Paragraph.End, GoesOn = true };
}
