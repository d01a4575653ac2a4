using System.Text;
using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Fonts;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Writes texts and their colours to every text on its object. What comes from a view model is escaped, since players
/// write some of it and labels read tags.
/// </summary>
public abstract class UITextualBinderBase : UIBinderBase, IEventSubscriber<FontChangedEvent>
{
    private readonly List<Component> _targets = [];
    private Label? _label;
    private TextField? _field;
    private EventHandle<FontChangedEvent>? _fontChanged;

    /// <summary>The view model gives texts with tags that are meant as such.</summary>
    [Set]
    public bool IsMarkup { get; set; }

    public bool HasValidTextTargets => _targets.Count > 0;

    /// <summary>May have tags; a text field shows them as they are.</summary>
    public string TextValue
    {
        get =>
            _targets.FirstOrDefault() switch
            {
                TextGraphic graphic => graphic.Text,
                TextInput input => input.Text,
                _ => "",
            };
        set
        {
            if (_label is { } label)
                CheckFont(label, value);
            foreach (var target in _targets)
            {
                if (target is TextGraphic graphic)
                    graphic.Text = graphic.Rich ? value : RichText.Unescape(value);
                else if (target is TextInput input)
                    input.Text = RichText.Unescape(value);
            }
        }
    }

    public Color ColorValue
    {
        get =>
            _targets.Find(static target => target is not PlainTextField) switch
            {
                TextGraphic graphic => graphic.Color,
                TextInput input => input.Color,
                _ => Color.Black,
            };
        set
        {
            foreach (var target in _targets)
            {
                if (target is TextGraphic graphic)
                    graphic.Color = value;
                else if (target is TextField input)
                    input.Color = value;
            }
        }
    }

    public Color OutlineColorValue
    {
        get => _label?.Outline ?? Color.Black;
        set => _label?.Outline = value;
    }

    /// <summary>Writes everything anew in the language and the fonts as they are now.</summary>
    public virtual void OnEvent(FontChangedEvent eventData)
    {
        ForceBind();
        foreach (var target in new Component?[] { _label, _field })
        {
            if (target is not { Enabled: true })
                continue;
            target.Enabled = false;
            target.Enabled = true;
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _label = Object.Get<Label>();
        _field = Object.Get<TextField>();
        Component?[] found =
        [
            Object.Get<PlainLabel>(),
            Object.Get<PlainTextField>(),
            Object.Get<PlainWorldLabel>(),
            Object.Get<WorldLabel>(),
            _label,
            _field,
        ];
        _targets.AddRange(found.OfType<Component>());
        if (!HasValidTextTargets)
            Log<UITextualBinderBase>.Warn(
                $"{GetType().Name} could not find any sibling textual component targets on obj {Name}"
            );
        if (_label is not null || _field is not null)
            GameEventBus.Instance.Subscribe(this, ref _fontChanged);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _fontChanged);
        base.OnDestroyed();
    }

    /// <summary>A value of the view model as it may stand among tags.</summary>
    protected string? Escape(string? text) => IsMarkup || text is null ? text : RichText.Escape(text);

    // A downloaded font writes what the label's own can't.
    private void CheckFont(Label label, string text)
    {
        var font = label.ActualFont;
        // The loading screen is there before any manager.
        ModelRoot?.Find<FontManager>()?.EnsureFontHasFallback(font, text);
        var missing = font.Fallbacks.Aggregate(font.Missing(text), static (rest, other) => other.Missing(rest));
        // Emoji are pictures.
        if (missing.EnumerateRunes().Any(static rune => rune.IsBmp && Rune.IsLetterOrDigit(rune)))
            Log<UITextualBinderBase>.Warn(
                $"{HostViewModel?.GetType()} {Name} cannot not display text '{text}' ({font.Name} missing "
                    + $"{string.Join(',', missing.Select(static unit => $"{(int)unit:x}"))})"
            );
    }
}
