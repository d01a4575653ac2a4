/*
 * Turns one fitted line into placed pieces. Place cuts the paragraph's pieces to the line, adds
 * indents, lets EndInEllipsis shorten a line that goes on, and only then reorders the pieces and
 * gives them x positions. Until the reordering the list is in reading order, on which the indents
 * and the shortening rely. Sums of width are scaled, while a Piece's own Width and Advances are
 * for size 1.
 */
using System.Runtime.InteropServices;

namespace Lightbox.Typesetting;

/// <summary>Gives the pieces of a line their places, in the order in which they are seen.</summary>
internal sealed class LinePlacer(
    ShapedText text,
    TextFrame frame,
    FontAsset font,
    Shaper shaper,
    LineFitter fitter,
    float scale
)
{
    // Room before a piece that an indent asks for.
    private readonly record struct Spaced(Piece Piece, float Size, float Before)
    {
        public float Width => Piece.Width * Size + Before;
    }

    public PlacedLine Place(Line line, float top)
    {
        var pieces = new List<Spaced>();
        var width = 0f;
        var indent = 0f;
        foreach (var piece in line.Paragraph.Pieces)
        {
            var (start, end) = (Math.Max(piece.Start, line.Start), Math.Min(piece.End, line.End));
            if (start >= end)
                continue;
            // Only the piece that reaches the line's end can break inside a word; it is shaped
            // with a hyphen in place of its last character.
            var part =
                end == line.End && line.EndsInWord(text.Text)
                    ? shaper.CutInWord(text.Text, piece, start, end)
                    : shaper.Cut(text.Text, piece, start, end);
            var wanted = fitter.IndentOf(piece.Style) * scale;
            // An indent counts from the line's start, so only what is missing is added: at width
            // 30, a new indent of 50 gives 20 and one of 20 gives nothing.
            var before = wanted != indent ? Math.Max(wanted - width, 0) : 0;
            indent = wanted;
            pieces.Add(new Spaced(part, piece.Style.SizeFrom(frame.Size) * scale, before));
            width += pieces[^1].Width;
        }
        if (line.GoesOn)
            width = EndInEllipsis(line, pieces, width);

        Bidirectional.Reorder(CollectionsMarshal.AsSpan(pieces), static piece => piece.Piece.Item.Level);
        // A frame without a finite width has no spare room to share out, so the line starts at 0.
        var left = float.IsFinite(frame.Width) ? (frame.Width - width) * frame.Align.FromLeft() : 0;
        var baseline = top + text.Face.Ascent * fitter.SizeOf(line) * scale;
        var placed = new PlacedPiece[pieces.Count];
        var x = left;
        for (var i = 0; i < placed.Length; i++)
        {
            var (piece, size, before) = pieces[i];
            // In a piece that runs left, the room before its first letter lies on its right, so
            // only x moves on by it.
            placed[i] = new PlacedPiece(piece, piece.RunsLeft ? x : x + before, baseline, size);
            x += pieces[i].Width;
        }
        return new PlacedLine(line, left, top, width, fitter.HeightOf(line) * scale, placed);
    }

    // Takes characters away until the ellipsis has room, and no blank stands before it.
    private float EndInEllipsis(Line line, List<Spaced> pieces, float width)
    {
        Item? last = pieces.Count > 0 ? pieces[^1].Piece.Item : null;
        var ellipsis = shaper.ShapeEllipsis(last, font, line.Paragraph.Level, line.End);
        var size = (last?.Style ?? TextStyle.Plain).SizeFrom(frame.Size) * scale;
        var room = frame.Width - ellipsis.Width * size;
        while (pieces.Count > 0 && (width > room || char.IsWhiteSpace(text.Text[pieces[^1].Piece.End - 1])))
        {
            var cut = pieces[^1];
            pieces.RemoveAt(pieces.Count - 1);
            width -= cut.Width;
            var end = cut.Piece.End;
            var partWidth = cut.Width;
            while (end > cut.Piece.Start && (width + partWidth > room || char.IsWhiteSpace(text.Text[end - 1])))
            {
                end--;
                partWidth -= cut.Piece.Advances[end - cut.Piece.Start] * cut.Size;
            }
            // A character without a width belongs to the one before it. If the cut falls between
            // them, both go, so that no letter loses its mark.
            while (end > cut.Piece.Start && end < cut.Piece.End && cut.Piece.Advances[end - cut.Piece.Start] == 0)
                end--;
            // A picture can't be shown in part, so it goes whole and the piece before it is tried.
            if (end == cut.Piece.Start || cut.Piece.Item.Picture is not null)
                continue;
            // The rest is shaped anew, so its width is read from the new piece and not taken from
            // partWidth.
            pieces.Add(cut with { Piece = shaper.Cut(text.Text, cut.Piece, cut.Piece.Start, end) });
            width += pieces[^1].Width;
            break;
        }
        pieces.Add(new Spaced(ellipsis, size, 0));
        return width + ellipsis.Width * size;
    }
}
