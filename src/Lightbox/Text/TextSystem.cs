using Lightbox.Typesetting;

namespace Lightbox;

/// <summary>What all texts of a stage share.</summary>
internal sealed class TextSystem
{
    private readonly ContentSystem _content;
    private readonly List<TextGraphic> _watched = [];
    private FontAsset? _font;

    public TextSystem(ContentSystem content, FolderLocator files)
    {
        _content = content;
        Styles = new StyleSheet(() => content.LoadNow<string>("text-styles") ?? "");
        Typesetter = new Typesetter(Styles, new Emoji(content));
        files.Add(new(typeof(FontAsset), "font", [".ttf", ".otf"]));
        content.Providers.Add(new FontFolder());
        content.StandIns[typeof(FontAsset)] = () => Font;
    }

    public StyleSheet Styles { get; }
    public Typesetter Typesetter { get; }

    /// <summary>For texts that name no font: the first of the fonts' list.</summary>
    public FontAsset Font => _font ??= FindFont();

    /// <summary>Somebody wants to know each time before the text is drawn.</summary>
    public void Watch(TextGraphic text)
    {
        if (!_watched.Contains(text))
            _watched.Add(text);
    }

    public void TellBeforeRender()
    {
        _watched.RemoveAll(static text => !text.IsWatched);
        for (var i = 0; i < _watched.Count; i++)
            if (_watched[i].IsOn)
                _watched[i].TellBeforeRender();
    }

    private FontAsset FindFont()
    {
        var name = _content.LoadNow<string>("fonts/list")?.Split(' ')[0];
        return (name is null ? null : _content.LoadNow<FontAsset>("fonts/" + name)) ?? FontAsset.Empty;
    }
}
