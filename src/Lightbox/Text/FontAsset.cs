using Lightbox.Typesetting;

namespace Lightbox;

/// <summary>A font, and the fonts that stand in for the characters it lacks. Its file is opened when first needed.</summary>
public sealed class FontAsset
{
    private static int _lastId;

    private readonly Lazy<FontFace> _face;

    /// <summary>Has no characters at all: where no font can be loaded, no text shows.</summary>
    internal static FontAsset Empty { get; } = new("", static () => FontFace.Empty);

    internal FontAsset(string name, Func<FontFace> open)
    {
        Name = name;
        _face = new Lazy<FontFace>(open);
    }

    public string Name { get; }
    public int Id { get; } = ++_lastId;

    /// <summary>Asked in order; may grow at any time.</summary>
    public List<FontAsset> Fallbacks { get; } = [];

    /// <summary>The font for bold text; without one, bold text is drawn thicker.</summary>
    public FontAsset? Bold { get; set; }

    internal FontFace Face => _face.Value;

    /// <summary>The characters of a text that this font lacks, each once; its fallbacks don't count.</summary>
    public string Missing(string text)
    {
        var missing = "";
        foreach (var character in text.EnumerateRunes())
            if (!Face.Has(character.Value) && !missing.Contains(character.ToString()))
                missing += character;
        return missing;
    }

    /// <summary>The first font of this one and its fallbacks that has all of some characters.</summary>
    internal FontFace? FaceFor(TextStyle style, ReadOnlySpan<char> characters)
    {
        if (style.Bold && Bold is { } bold && bold.Face.HasAll(characters))
            return bold.Face;
        if (Face.HasAll(characters))
            return Face;
        foreach (var fallback in Fallbacks)
            if (fallback.Face.HasAll(characters))
                return fallback.Face;
        return null;
    }

    public override string ToString() => Name;
}
