using System.Globalization;
using HarfBuzzSharp;

namespace Lightbox.Typesetting;

/// <summary>Divides a paragraph by direction, style, script and the fonts that have its characters.</summary>
internal sealed class Itemizer(MarkedText marked, FontAsset font, IPictureSource? pictures)
{
    private readonly string _text = marked.Text;
    private int _style;

    /// <param name="levels">The embedding levels of the characters from <paramref name="start"/> on.</param>
    public List<Item> Divide(int start, int end, ReadOnlySpan<byte> levels)
    {
        var items = new List<Item>();
        while (start < end)
        {
            while (_style + 1 < marked.Styles.Length && marked.Styles[_style + 1].Start <= start)
                _style++;
            var unlike = levels.IndexOfAnyExcept(levels[0]);
            var evenEnd = unlike < 0 ? end : start + unlike;
            if (_style + 1 < marked.Styles.Length)
                evenEnd = Math.Min(evenEnd, marked.Styles[_style + 1].Start);

            Item? before = items.Count > 0 ? items[^1] : null;
            var next = Next(start, evenEnd, levels[0], marked.Styles[_style].Style, before);
            if (before?.TryJoin(next) is { } joined)
                items[^1] = joined;
            else
                items.Add(next);
            levels = levels[(next.End - start)..];
            start = next.End;
        }
        return items;
    }

    // A character, or a word when one font has all of its letters.
    private Item Next(int start, int end, byte level, TextStyle style, Item? before)
    {
        var characterEnd = CharacterEnd(start, end);
        var character = _text.AsSpan(start, characterEnd - start);
        if (FindPicture(character) is { } picture)
            return new Item(start, characterEnd, level, style, font.Face, Script.Common, picture);

        var script = ScriptAt(start);
        if (script != Script.Common)
        {
            // A font that has only some of a word's letters would tear it apart.
            var wordEnd = characterEnd;
            while (wordEnd < end && ScriptAt(wordEnd) == script)
                wordEnd = CharacterEnd(wordEnd, end);
            if (font.FaceFor(style, _text.AsSpan(start, wordEnd - start)) is { } whole)
                return new Item(start, wordEnd, level, style, whole, script);
        }
        // Neutral characters stay in the font of what stands before them; numbers look alike everywhere.
        else if (
            before is { Picture: null, Face: var face }
            && before.Value.Style == style
            && !char.IsAsciiDigit(character[0])
            && face.HasAll(character)
        )
            return new Item(start, characterEnd, level, style, face, script);
        return new Item(start, characterEnd, level, style, font.FaceFor(style, character) ?? font.Face, script);
    }

    private int CharacterEnd(int start, int end) =>
        start + 1 == end || _text[start] < '\u0300' && _text[start + 1] < '\u0300'
            ? start + 1
            : start + StringInfo.GetNextTextElementLength(_text.AsSpan(start, end - start));

    private Script ScriptAt(int index)
    {
        var script = UnicodeFunctions.Default.GetScript(Characters.At(_text, index));
        return script == Script.Inherited ? Script.Common : script;
    }

    // Symbols that fonts have too, such as the sun, are pictures only where the text asks for it.
    private Texture? FindPicture(ReadOnlySpan<char> character)
    {
        if (
            pictures is null
            || character[0] < '\u2000' && !character.Contains('\u20E3') && !character.Contains('\uFE0F')
        )
            return null;
        return character.Length == 1 && font.FaceFor(TextStyle.Plain, character) is not null
            ? null
            : pictures.Find(character);
    }
}
