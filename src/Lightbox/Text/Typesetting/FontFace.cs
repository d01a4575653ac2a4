using System.Collections.Concurrent;
using HarfBuzzSharp;
using SkiaSharp;

namespace Lightbox.Typesetting;

/// <summary>An open font file: what shapes its glyphs and what draws them. Lives as long as the program.</summary>
internal sealed class FontFace
{
    private const int BoldWeight = 700;

    private static readonly ConcurrentDictionary<string, FontFace> Opened = [];

    private readonly SKTypeface _typeface;

    /// <exception cref="InvalidDataException">The file is no font.</exception>
    public static FontFace Open(string path) => Opened.GetOrAdd(path, static path =>
        {
            var typeface = SKTypeface.FromFile(path) ?? throw new InvalidDataException("the font is damaged");
            // Blob.FromFile finds none on Windows where a folder's name has more than ASCII letters.
            var data = SKData.Create(path);
            using var file = new Blob(data.Data, (int)data.Size, MemoryMode.ReadOnly, data.Dispose);
            return new FontFace(typeface, file);
        });

    public static FontFace Empty { get; } = new(SKTypeface.Empty, Blob.Empty);

    private FontFace(SKTypeface typeface, Blob file)
    {
        _typeface = typeface;
        using var face = new Face(file, 0);
        Shaping = new Font(face);
        Em = Math.Max(face.UnitsPerEm, 1);
        Shaping.SetScale(Em, Em);
        Dot = Shaping.TryGetNominalGlyph('•', out var dot) ? (ushort)dot : (ushort)0;
        Shaping.TryGetNominalGlyph('-', out var hyphen);
        HyphenWidth = Shaping.GetHorizontalGlyphAdvance(hyphen) / (float)Em;

        using var font = new SKFont(_typeface, 1) { Hinting = SKFontHinting.None };
        Ascent = -font.Metrics.Ascent;
        Descent = font.Metrics.Descent;
    }

    /// <summary>Font units in the height of a line of type.</summary>
    public int Em { get; }

    /// <summary>From the baseline up and down, for size 1.</summary>
    public float Ascent { get; }
    public float Descent { get; }

    /// <summary>For size 1.</summary>
    public float HyphenWidth { get; }

    public Font Shaping { get; }

    /// <summary>The glyph that stands for letters which no font has.</summary>
    public ushort Dot { get; }

    /// <summary>Characters that have no shape of their own never ask for another font.</summary>
    public bool Has(int character) => Shaping.TryGetNominalGlyph(character, out _) || IsInvisible(character);

    public bool HasAll(ReadOnlySpan<char> text)
    {
        foreach (var character in text.EnumerateRunes())
            if (!Has(character.Value))
                return false;
        return true;
    }

    public SKFont Sized(float size, bool bold, bool slanted) =>
        new(_typeface, size)
        {
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            Subpixel = true,
            LinearMetrics = true,
            Embolden = bold && _typeface.FontWeight < BoldWeight,
            SkewX = slanted ? -0.2f : 0,
        };

    public override string ToString() => _typeface.FamilyName;

    private static bool IsInvisible(int character) =>
        character < ' '
        || UnicodeFunctions.Default.GetGeneralCategory(character)
            is UnicodeGeneralCategory.Format
                or UnicodeGeneralCategory.Control
        || character is >= 0xFE00 and <= 0xFE0F;
}
