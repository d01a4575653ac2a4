namespace Lightbox.Typesetting;

/// <summary>All that the glyphs of a text depend on; fonts and styles may be added at any time.</summary>
internal readonly record struct TextKey(string Text, FontAsset Font, bool IsRich, int Fonts, int Styles)
{
    public TextKey(string text, FontAsset font, bool isRich, StyleSheet styles)
        : this(text, font, isRich, font.Fallbacks.Count, isRich ? styles.Version : 0) { }
}
