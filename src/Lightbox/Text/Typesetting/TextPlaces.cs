using System.Globalization;
using System.Numerics;

namespace Lightbox.Typesetting;

/// <summary>Where the characters of a text stand, and which one stands at a point.</summary>
internal static class TextPlaces
{
    // Of a selected line end, as a share of the letters' size.
    private const float LineEndWidth = 0.25f;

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

    /// <summary>The place between whole characters that is nearest to a point; there the caret goes.</summary>
    public static CaretPlace CaretAt(this TextLayout layout, Vector2 point)
    {
        var line = layout.Lines[0];
        foreach (var next in layout.Lines)
            if (point.Y >= next.Top)
                line = next;
        var end = line.Line.LastCaret;
        var (nearest, distance) = (end, float.PositiveInfinity);
        for (var i = line.Line.Start; i < end.Character; i += StringInfo.GetNextTextElementLength(layout.Text, i))
            Offer(new(i));
        Offer(end);
        return nearest;

        // Of two at one point, where the direction changes, the later one.
        void Offer(CaretPlace place)
        {
            var away = Math.Abs(layout.Locate(place).X - point.X);
            if (away <= distance)
                (nearest, distance) = (place, away);
        }
    }

    /// <summary>Where the caret stands, and the line that it stands in.</summary>
    public static (float X, PlacedLine Line) Locate(this TextLayout layout, CaretPlace place)
    {
        var character = place.Character;
        var index = Array.FindLastIndex(layout.Lines, line => line.Line.Start <= character);
        if (place.IsAtLineEnd && index > 0 && layout.Lines[index].Line.Start == character)
            index--;
        var line = layout.Lines[index];
        foreach (var placed in line.Pieces)
            if (placed.Piece.Start <= character && character < placed.Piece.End)
                return (placed.X + placed.Piece.EdgeBefore(character) * placed.Size, line);

        // At the end of the line, after the blanks that are not drawn.
        return (layout.Behind(line, character), line);
    }

    /// <summary>The upright rectangles that cover a part of the text, y downward; blanks and line ends count too.</summary>
    public static IEnumerable<Area> Cover(this TextLayout layout, int start, int end)
    {
        foreach (var line in layout.Lines)
        {
            foreach (var placed in line.Pieces)
            {
                var (from, to) = (Math.Max(start, placed.Piece.Start), Math.Min(end, placed.Piece.End));
                if (from >= to)
                    continue;
                var (a, b) = (placed.Piece.EdgeBefore(from) * placed.Size, placed.Piece.EdgeBefore(to) * placed.Size);
                yield return Between(placed.X + a, placed.X + b, line);
            }
            var (first, last) = (Math.Max(start, line.Line.End), Math.Min(end, line.Line.Next));
            if (first < last)
                yield return Between(layout.Behind(line, first), layout.Behind(line, last), line);
            if (start <= line.Line.Next && line.Line.Next < end && line.Line.Next == line.Line.Paragraph.End)
            {
                var edge = layout.Behind(line, line.Line.Next);
                var width = layout.LetterSize * LineEndWidth;
                yield return Between(edge, line.Line.RunsLeft ? edge - width : edge + width, line);
            }
        }
    }

    private static Area Between(float a, float b, PlacedLine line) =>
        new(Math.Min(a, b), line.Top, Math.Abs(b - a), line.Height);

    // After blanks that hang over the line's end.
    private static float Behind(this TextLayout layout, PlacedLine line, int character)
    {
        var blanks = WidthOf(line.Line, character) * layout.LetterSize;
        return line.Line.RunsLeft ? line.X - blanks : line.X + line.Width + blanks;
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
