namespace Lightbox.Typesetting;

/// <summary>A text without its tags, and which style and link each part of it has.</summary>
internal sealed class MarkedText(string text, (int Start, TextStyle Style)[] styles, TextLink[] links)
{
    public string Text => text;

    /// <summary>Each style holds from its start to the next one's.</summary>
    public (int Start, TextStyle Style)[] Styles => styles;
    public TextLink[] Links => links;

    public static MarkedText Plain(string text) => new(text, [(0, TextStyle.Plain)], []);
}
