namespace Lightbox.Typesetting;

/// <summary>Sets texts and remembers them, so that a text which was shown lately costs nothing. For one thread.</summary>
internal sealed class Typesetter(StyleSheet styles, IPictureSource? pictures = null)
{
    private const int Room = 50_000;

    private readonly Shaper _shaper = new(pictures);
    private readonly Recent<TextKey, ShapedText> _shaped = new(Room);
    private readonly Recent<(TextKey, TextFrame), TextLayout> _layouts = new(Room);

    public TextLayout Set(string text, FontAsset font, bool isRich, in TextFrame frame) =>
        Set(new TextKey(text, font, isRich, styles), frame);

    /// <summary>The same for one who mostly asks for what it asked for last.</summary>
    public TextLayout Set(ref SetText last, string text, FontAsset font, bool isRich, in TextFrame frame)
    {
        var key = new TextKey(text, font, isRich, styles);
        if (last.Layout is null || last.Key != key || last.Frame != frame)
            last = new SetText(key, frame, Set(key, frame));
        return last.Layout!;
    }

    private TextLayout Set(in TextKey key, in TextFrame frame)
    {
        if (_layouts.TryGet((key, frame), key.Text.Length, out var layout))
            return layout;
        if (!_shaped.TryGet(key, key.Text.Length, out var shaped))
        {
            var clean = WithoutControls(key.Text);
            shaped = _shaper.Shape(key.IsRich ? Markup.Read(clean, styles) : MarkedText.Plain(clean), key.Font);
            _shaped.Add(key, key.Text.Length, shaped);
        }
        layout = new TextLayout(shaped, frame, key.Font, _shaper);
        _layouts.Add((key, frame), key.Text.Length, layout);
        return layout;
    }

    // No font has shapes for tabs and the like.
    private static string WithoutControls(string text)
    {
        if (!text.AsSpan().ContainsAnyInRange('\0', '\u001F'))
            return text;
        var characters = text.ToCharArray();
        foreach (ref var character in characters.AsSpan())
            if (char.IsControl(character) && character is not ('\n' or '\r'))
                character = ' ';
        return new string(characters);
    }
}
