namespace Lightbox.Typesetting;

/// <summary>The characters that share a line, not yet placed.</summary>
/// <param name="End">Blanks behind it hang over: they are neither measured nor drawn.</param>
/// <param name="Next">Where the next line starts, or the paragraph's end.</param>
/// <param name="GoesOn">The line is cut to its width and ends in an ellipsis.</param>
internal sealed record Line(Paragraph Paragraph, int Start, int End, int Next, float Width, bool GoesOn = false)
{
    public bool RunsLeft => Paragraph.Level % 2 == 1;

    /// <summary>At a break the caret belongs to the start of the next line.</summary>
    public int LastCaret => Next == Paragraph.End ? Next : Next - 1;

    public Line GoingOn(int end) => this with { End = end, Next = Paragraph.End, GoesOn = true };
}

/// <summary>A piece where it is drawn: its left edge, its baseline, and the size of its letters.</summary>
internal readonly record struct PlacedPiece(Piece Piece, float X, float Baseline, float Size)
{
    public float Right => X + Piece.Width * Size;

    /// <summary>The left and right edges of each character that shows.</summary>
    public IEnumerable<(float Left, float Right)> Cells(string text)
    {
        for (var i = Piece.Start; i < Piece.End; i++)
        {
            if (Piece.Advances[i - Piece.Start] == 0 || char.IsWhiteSpace(text[i]))
                continue;
            var (a, b) = (Piece.EdgeBefore(i) * Size, Piece.EdgeBefore(i + 1) * Size);
            yield return (X + Math.Min(a, b), X + Math.Max(a, b));
        }
    }
}

internal sealed record PlacedLine(Line Line, float X, float Top, float Width, float Height, PlacedPiece[] Pieces)
{
    public float Bottom => Top + Height;
}
