using System.Text;

namespace Lexaloo.Simulation.Words;

/// <summary>Maps the letter bytes of a word graph to characters.</summary>
public sealed class Alphabet
{
    private readonly Dictionary<byte, GlyphData> _glyphs = [];

    public Alphabet(AlphabetHeader header, IEnumerable<GlyphData> glyphs)
    {
        Header = header;
        foreach (var glyph in glyphs)
            _glyphs[glyph.UtfIndex] = glyph;
    }

    /// <summary>The alphabet of graphs whose letter bytes are the language's letter indexes.</summary>
    public static Alphabet Of(LocLanguage language)
    {
        var letters = Enumerable.Range(1, language.GetNumLetters() - 1).Select(language.GetLetterByTileBagOrder);
        var glyphs = letters
            .Select(letter => new GlyphData(letter.WordIndex, letter.Text[0], letter.Lowercase[0]))
            .ToList();
        var header = new AlphabetHeader
        {
            DataVersion = 1,
            AlphabetVersion = (uint)language.GetAlphabetVersion(),
            LanguageId = language.LanguageName,
            LetterCount = (byte)glyphs.Count,
            BytesPerLetter = (byte)(2 + 2 * glyphs.Max(glyph => Encoding.UTF8.GetByteCount([glyph.Uppercase]))),
        };
        return new Alphabet(header, glyphs);
    }

    public AlphabetHeader Header { get; }
    public IReadOnlyCollection<GlyphData> Glyphs => _glyphs.Values;

    /// <summary>Turns words of letter bytes into text.</summary>
    /// <exception cref="KeyNotFoundException">A letter byte is not in this alphabet.</exception>
    public IEnumerable<string> ConvertDawgFormatToWordlist(IEnumerable<byte[]> words) =>
        words.Select(word => string.Create(word.Length, word, (text, letters) =>
            {
                for (var i = 0; i < text.Length; i++)
                    text[i] = _glyphs[letters[i]].Uppercase;
            }));

    public override string ToString() =>
        Header + string.Concat(Glyphs.Select(glyph => $"[{glyph.Uppercase}{glyph.Lowercase}{glyph.UtfIndex}],"));
}
