using System.Buffers;

namespace Lightbox.Typesetting;

/// <summary>Sets texts and remembers them, so that a text which was shown lately costs nothing. For one thread.</summary>
internal sealed class Typesetter(IPictureSource? pictures)
{
    private readonly record struct TextKey(string Text, FontAsset Font, bool IsRich, int Fonts, int Styles);

    private static readonly SearchValues<char> Controls = SearchValues.Create([
        .. Enumerable.Range(0, ' ').Select(code => (char)code).Except(['\n', '\r']),
    ]);

    private readonly Shaper _shaper = new(pictures);
    private readonly Recent<TextKey, ShapedText> _shaped = new(500);
    private readonly Recent<(TextKey, TextFrame), TextLayout> _layouts = new(500);

    public IPictureSource? Pictures => pictures;

    public TextLayout Set(string text, FontAsset font, bool isRich, in TextFrame frame)
    {
        var key = new TextKey(text, font, isRich, font.Fallbacks.Count, isRich ? TextStyles.Version : 0);
        if (_layouts.TryGet((key, frame), out var layout))
            return layout;
        if (!_shaped.TryGet(key, out var shaped))
        {
            var clean = WithoutControls(text);
            shaped = _shaper.Shape(isRich ? Markup.Read(clean) : MarkedText.Plain(clean), font);
            _shaped.Add(key, shaped);
        }
        layout = new TextLayout(shaped, frame, font, _shaper);
        _layouts.Add((key, frame), layout);
        return layout;
    }

    // No font has shapes for tabs and the like.
    private static string WithoutControls(string text) =>
        text.AsSpan().ContainsAny(Controls) ? string.Create(text.Length, text, static (result, source) =>
            {
                for (var i = 0; i < result.Length; i++)
                    result[i] = Controls.Contains(source[i]) ? ' ' : source[i];
            }) : text;
}
