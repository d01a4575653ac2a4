using System.Numerics;

namespace Lightbox.Typesetting;

/// <summary>Where the characters of a text stand, and which one stands at a point.</summary>
internal static class TextPlaces
{
    /// <summary>The character drawn at a point, or -1.</summary>
    public static int CharacterAt(this TextLayout layout, Vector2 point)
    {
        foreach (var line in layout.Lines)
            if (point.Y >= line.Top && point.Y < line.Bottom)
                foreach (var placed in line.Pieces)
                    if (point.X >= placed.X && point.X < placed.Right)
                        return CharacterIn(placed, point.X);
        return -1;
    }

    /// <summary>The place between characters that is nearest to a point; there the caret goes.</summary>
    public static int CaretAt(this TextLayout layout, Vector2 point)
    {
        var line = layout.Lines[0];
        foreach (var next in layout.Lines)
            if (point.Y >= next.Top)
                line = next;
        var (nearest, distance) = (line.Line.Start, float.PositiveInfinity);
        for (var i = line.Line.Start; i <= line.Line.LastCaret; i++)
        {
            // The last of several characters at one place: a caret never parts a letter from its marks.
            var away = Math.Abs(layout.CaretBefore(i).X - point.X);
            if (away <= distance)
                (nearest, distance) = (i, away);
        }
        return nearest;
    }

    /// <summary>Where the caret stands before a character, and the line that it stands in.</summary>
    public static (float X, PlacedLine Line) CaretBefore(this TextLayout layout, int character)
    {
        var line = Array.FindLast(layout.Lines, line => line.Line.Start <= character)!;
        foreach (var placed in line.Pieces)
            if (placed.Piece.Start <= character && character < placed.Piece.End)
                return (placed.X + placed.Piece.EdgeBefore(character) * placed.Size, line);

        // At the end of the line, after the blanks that are not drawn.
        var blanks = WidthOf(line.Line, character) * layout.LetterSize;
        return (line.Line.RunsLeft ? line.X - blanks : line.X + line.Width + blanks, line);
    }

    /// <summary>The upright rectangles that cover a part of the text, y downward.</summary>
    public static IEnumerable<Area> Cover(this TextLayout layout, int start, int end)
    {
        foreach (var line in layout.Lines)
        foreach (var placed in line.Pieces)
        {
            var (from, to) = (Math.Max(start, placed.Piece.Start), Math.Min(end, placed.Piece.End));
            if (from >= to)
                continue;
            var (a, b) = (placed.Piece.EdgeBefore(from) * placed.Size, placed.Piece.EdgeBefore(to) * placed.Size);
            yield return new Area(placed.X + Math.Min(a, b), line.Top, Math.Abs(b - a), line.Height);
        }
    }

    private static int CharacterIn(PlacedPiece placed, float x)
    {
        var piece = placed.Piece;
        for (var i = piece.Start; i < piece.End; i++)
        {
            var (a, b) = (piece.EdgeBefore(i) * placed.Size, piece.EdgeBefore(i + 1) * placed.Size);
            if (x - placed.X >= Math.Min(a, b) && x - placed.X < Math.Max(a, b))
                return i;
        }
        return piece.End - 1;
    }

    private static float WidthOf(Line line, int end)
    {
        var width = 0f;
        foreach (var piece in line.Paragraph.Pieces)
            for (var i = Math.Max(piece.Start, line.End); i < Math.Min(piece.End, end); i++)
                width += piece.Advances[i - piece.Start];
        return width;
    }
}
