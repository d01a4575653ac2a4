/*
 * Walks once through the source, adding characters to _text and offering what stands between angle
 * brackets to Apply, which opens or closes a tag or refuses it. After each opening or closing,
 * UseOpenTags applies the open tags in order to the plain style and notes where the result starts,
 * counted in the text without tags. So an inner tag wins over an outer one, and tags may close in
 * any order.
 */
using System.Text;

namespace Lightbox.Typesetting;

/// <summary>Reads rich text. Tags nest; what is no known tag is shown as it is written.</summary>
internal sealed class Markup(StyleSheet styles)
{
    /// <summary>
    /// A style's tags may name further styles, even the style itself; this depth ends such a
    /// circle.
    /// </summary>
    private const int DeepestNamedStyle = 8;

    private readonly record struct OpenTag(string Name, Func<TextStyle, TextStyle> Change, int Link = -1);

    private readonly StringBuilder _text = new();
    private readonly List<(int Start, TextStyle Style)> _styles = [(0, TextStyle.Plain)];
    private readonly List<TextLink> _links = [];
    private readonly List<OpenTag> _open = [];

    public static MarkedText Read(string source, StyleSheet styles)
    {
        if (!source.Contains('<'))
            return MarkedText.Plain(source);
        var markup = new Markup(styles);
        for (var i = 0; i < source.Length; )
        {
            var end = source[i] == '<' ? source.IndexOf('>', i) : -1;
            // A refused tag gives up only its first bracket, so a later one still counts: in "a <
            // b <i>", " b <i" is refused, then "i" is read by itself.
            if (end > 0 && markup.Apply(source[(i + 1)..end]))
                i = end + 1;
            else
                markup._text.Append(source[i++]);
        }
        // Closing what is still open gives an unclosed link its end, which is the end of the text.
        while (markup._open.Count > 0)
            markup.Close(markup._open[^1].Name);
        return new MarkedText(markup._text.ToString(), [.. markup._styles], [.. markup._links]);
    }

    private bool Apply(string tag)
    {
        if (tag.StartsWith('/'))
            return Close(tag[1..].ToLowerInvariant());
        if (tag == RichText.LessThan || tag.Equals("br", StringComparison.OrdinalIgnoreCase))
        {
            _text.Append(tag == RichText.LessThan ? '<' : '\n');
            return true;
        }

        var (name, value) = Split(tag);
        var link = -1;
        if (name == "link" && value.Length > 0)
        {
            link = _links.Count;
            // The link is empty until Close sets its end. Styles refer to it by its index, so the
            // list must keep its order.
            _links.Add(new TextLink(value, _text.Length, _text.Length));
        }
        var change = link < 0 ? ChangeOf(name, value) : style => style with { Link = link };
        if (change is null)
            return false;
        _open.Add(new OpenTag(name, change, link));
        UseOpenTags();
        return true;
    }

    private static (string Name, string Value) Split(string tag)
    {
        var equals = tag.IndexOf('=');
        // Only the first equals sign divides, so a value may hold more of them: link="a=b" gives
        // link and a=b.
        return equals < 0
            ? (tag.ToLowerInvariant(), "")
            : (tag[..equals].ToLowerInvariant(), tag[(equals + 1)..].Trim('"'));
    }

    /// <summary>
    /// A known name with a value that can't be read gives null too, and Apply then leaves the tag
    /// visible.
    /// </summary>
    private Func<TextStyle, TextStyle>? ChangeOf(string name, string value, int depth = 0) =>
        name switch
        {
            "b" when value == "" => style => style with { Bold = true },
            "i" when value == "" => style => style with { Italic = true },
            "color" when Color.TryParse(value, null, out var color) => style => style with { Color = color },
            "size" when Length.Parse(value) is { } size => style => style with { Size = size },
            "indent" when Length.Parse(value) is { } indent => style => style with { Indent = indent },
            "style" when value != "" => style => Named(style, value, depth),
            _ => null,
        };

    // A name that the sheet lacks changes nothing.
    private TextStyle Named(TextStyle style, string name, int depth)
    {
        if (depth == DeepestNamedStyle || styles.Find(name) is not { } tags)
            return style;
        // Splitting "<b><i>" gives b and i with empty parts around them; those, like closing tags
        // and links, match no case and leave the style as it was.
        foreach (var tag in tags.Split('<', '>'))
        {
            var (inner, value) = Split(tag);
            style = ChangeOf(inner, value, depth + 1)?.Invoke(style) ?? style;
        }
        return style;
    }

    private bool Close(string name)
    {
        var index = _open.FindLastIndex(open => open.Name == name);
        // A closing tag that has nothing to close vanishes if its name is known, and is shown
        // otherwise.
        if (index < 0)
            return name is "b" or "i" or "color" or "size" or "indent" or "style" or "link";
        if (_open[index].Link is var link and >= 0)
            _links[link] = _links[link] with { End = _text.Length };
        _open.RemoveAt(index);
        UseOpenTags();
        return true;
    }

    private void UseOpenTags()
    {
        var style = TextStyle.Plain;
        foreach (var open in _open)
            style = open.Change(style);
        // A style that starts where the text now ends holds for no character. Dropping it keeps
        // the starts rising, and "a<b></b>c" ends up with one plain style from 0.
        if (_styles[^1].Start == _text.Length)
            _styles.RemoveAt(_styles.Count - 1);
        if (_styles.Count == 0 || _styles[^1].Style != style)
            _styles.Add((_text.Length, style));
    }
}
