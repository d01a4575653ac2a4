namespace Lightbox.Typesetting;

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
