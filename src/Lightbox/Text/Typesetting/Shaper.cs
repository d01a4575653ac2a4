/*
 * Divides a text into paragraphs at its line ends, finds the direction of each character, and lets
 * HarfBuzz shape each item into a Piece for letters of size 1. When lines are placed, Cut,
 * CutInWord and ShapeEllipsis come back to the same private Shape, because glyphs at a cut can
 * differ from those inside the whole. The one buffer is refilled for each item, so a Shaper can
 * work on only one at a time.
 */
using System.Numerics;
using System.Text;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Lightbox.Typesetting;

/// <summary>Turns characters into glyphs.</summary>
internal sealed class Shaper(IPictureSource? pictures)
{
    private const float PictureWidth = 1.2f;
    private const string Ellipsis = "…";

    private readonly Buffer _buffer = new();

    public ShapedText Shape(MarkedText marked, FontAsset font)
    {
        var text = marked.Text;
        var itemizer = new Itemizer(marked, font, pictures);
        var paragraphs = new List<Paragraph>();
        // Reaching text.Length still makes a paragraph, so an empty text has one, and "a\n" has a
        // second, empty one from 2 to 2.
        for (var start = 0; start <= text.Length; )
        {
            var length = text.AsSpan(start).IndexOfAny('\n', '\u2028', '\u2029');
            var next = length < 0 ? text.Length : start + length;
            // A carriage return before the line end belongs to neither paragraph: "a\r\nb" gives 0
            // to 1 and 3 to 4.
            var end = next > start && next < text.Length && text[next - 1] == '\r' ? next - 1 : next;

            var levels = new byte[end - start];
            var own = Bidirectional.Resolve(text.AsSpan(start, end - start), levels);
            var pieces = itemizer.Divide(start, end, levels).Select(item => Shape(text, item)).ToArray();
            paragraphs.Add(new Paragraph(text, start, end, own, pieces));
            start = next + 1;
        }
        return new ShapedText(text, marked.Links, [.. paragraphs], font.Face);
    }

    /// <summary>A part of a piece, as it looks at the end or start of a line.</summary>
    public Piece Cut(string text, Piece piece, int start, int end) =>
        start == piece.Item.Start && end == piece.Item.End
            ? piece
            : Shape(text, piece.Item with { Start = start, End = end });

    /// <summary>A part before the rest of its word: the hyphen at its end shows.</summary>
    public Piece CutInWord(string text, Piece piece, int start, int end) =>
        Shape($"{text.AsSpan(0, end - 1)}-", piece.Item with { Start = start, End = end });

    /// <summary>The mark that says that a line goes on; it stands behind a character and for none.</summary>
    public Piece ShapeEllipsis(Item? before, FontAsset font, byte level, int at)
    {
        var style = before?.Style ?? TextStyle.Plain;
        // The face of the letter before is preferred, then one that the font finds for the style,
        // then the font's own.
        var face = before?.Face is { } own && own.HasAll(Ellipsis) ? own : font.FaceFor(style, Ellipsis) ?? font.Face;
        var shaped = Shape(Ellipsis, new Item(0, Ellipsis.Length, level, style, face, Script.Common));
        // It was shaped as a text of its own, from 0. Moved to an empty range with no advances, it
        // keeps its width but is passed over by loops over characters.
        return shaped with { Item = shaped.Item with { Start = at, End = at }, Advances = [] };
    }

    private Piece Shape(string text, Item item)
    {
        var advances = new float[item.End - item.Start];
        if (item.Picture is not null)
        {
            // The first character carries the whole width; any others of the item have none.
            advances[0] = PictureWidth;
            return new Piece(item, [], [], advances, PictureWidth);
        }

        // This has to come before direction and script are set, since clearing the buffer resets
        // them.
        Fill(text, item.Start, item.End);
        _buffer.Direction =
            item.Level % 2 == 0 ? HarfBuzzSharp.Direction.LeftToRight : HarfBuzzSharp.Direction.RightToLeft;
        _buffer.Script = item.Script == Script.Common ? Script.Latin : item.Script;
        item.Face.Shaping.Shape(_buffer);

        var infos = _buffer.GetGlyphInfoSpan();
        var positions = _buffer.GetGlyphPositionSpan();
        var glyphs = new ushort[infos.Length];
        var places = new Vector2[infos.Length];
        var scale = 1f / item.Face.Em;
        // HarfBuzz hands out glyphs from left to right even for text that runs left, so the pen
        // only moves one way.
        var pen = 0f;
        for (var i = 0; i < infos.Length; i++)
        {
            glyphs[i] = (ushort)infos[i].Codepoint;
            // HarfBuzz counts y upward and the layout downward, hence the minus.
            places[i] = new Vector2(pen + positions[i].XOffset * scale, -positions[i].YOffset * scale);
            var advance = positions[i].XAdvance * scale;
            // Glyph 0 means that the face lacks the character.
            if (glyphs[i] == 0)
            {
                glyphs[i] = item.Face.Dot;
                // The marks on a letter lie on its dot.
                var isMark = i > 0 && infos[i].Cluster == infos[i - 1].Cluster;
                advance = isMark ? 0 : item.Face.Shaping.GetHorizontalGlyphAdvance(item.Face.Dot) * scale;
            }
            // Some fonts pull words together before a V or a W.
            else if (text[(int)infos[i].Cluster] == ' ')
                advance = Math.Max(advance, item.Face.Shaping.GetHorizontalGlyphAdvance(glyphs[i]) * scale);
            // A cluster is an index into the whole text, hence the subtraction. Glyphs of one
            // cluster add up at its first character, and its other characters stay at 0.
            advances[(int)infos[i].Cluster - item.Start] += advance;
            pen += advance;
        }
        ShareLigatures(text.AsSpan(item.Start), advances);
        return new Piece(item, glyphs, places, advances, pen);
    }

    private void Fill(string text, int start, int end)
    {
        _buffer.ClearContents();
        if (!FlagLetters.MayBeIn(text.AsSpan(start, end - start)))
        {
            _buffer.AddUtf16(text, start, end - start);
            return;
        }
        // Clearing also unsets the content type, which has to be Unicode when letters are added
        // one by one.
        _buffer.ContentType = ContentType.Unicode;
        while (start < end)
        {
            Rune.DecodeFromUtf16(text.AsSpan(start, end - start), out var letter, out var length);
            // The index in the whole text serves as cluster, as with AddUtf16. A letter of two
            // chars moves on by 2, so its second half gets no width.
            _buffer.Add(FlagLetters.ToCommon(letter).Value, start);
            start += length;
        }
    }

    // A ligature's width is shared by its letters, so that the caret can stand between them.
    private static void ShareLigatures(ReadOnlySpan<char> text, float[] advances)
    {
        for (var i = 0; i < advances.Length; i++)
        {
            var end = i + 1;
            // Only letters take a share: "ffi" as one glyph of 0.9 becomes three times 0.3, while
            // a combining mark keeps 0 and stays with its letter.
            while (end < advances.Length && advances[end] == 0 && char.IsLetter(text[end]))
                end++;
            if (end > i + 1)
                advances.AsSpan(i, end - i).Fill(advances[i] / (end - i));
            i = end - 1;
        }
    }
}
