using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Colours the button, or the graphic and its shadow, on its object; for other states as it was at first.</summary>
public sealed class UIColorSwitchBinder : UIStateBinderBase
{
    private readonly Dictionary<Component, Tween> _tweens = [];
    private BasicGraphicButton? _buttonTarget;
    private Graphic? _graphicTarget;
    private Shadow? _shadowTarget;
    private Color _defaultColor;
    private Color _defaultShadowColor;

    [Set]
    public bool TweenColors { get; set; }

    [Set, ShowWhenSibling(nameof(TweenColors))]
    public float TweenTime { get; set; } = 0.5f;

    [Set]
    public StateColorPair[] Colors { get; set; } = [];

    [Set]
    public StateColorPair[] ShadowColors { get; set; } = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        _buttonTarget = Object.Get<BasicGraphicButton>();
        if (_buttonTarget is not null)
        {
            _defaultColor = _buttonTarget.NormalColor;
            return;
        }
        _graphicTarget = Object.Get<Graphic>();
        _shadowTarget = Object.Get<Shadow>();
        _defaultColor = _graphicTarget?.Color ?? default;
        _defaultShadowColor = _shadowTarget?.Color ?? default;
        if (_graphicTarget is null && _shadowTarget is null)
            Log<UIColorSwitchBinder>.Warn($"There is nothing to colour on {Name}");
    }

    protected override void OnStateChanged(object stateObject)
    {
        var state = TextOf(stateObject);
        var color = Array.Find(Colors, pair => pair.State == state)?.Color;
        if (_buttonTarget.OrNull() is { } button)
        {
            button.NormalColor = color ?? _defaultColor;
            button.ReloadColors(forceReloadColorData: false);
        }
        if (_graphicTarget.OrNull() is { } graphic)
            Set(graphic, () => graphic.Color, value => graphic.Color = value, color, _defaultColor);
        if (_shadowTarget.OrNull() is { } shadow)
            Set(
                shadow,
                () => shadow.Color,
                value => shadow.Color = value,
                Array.Find(ShadowColors, pair => pair.State == state)?.Color,
                _defaultShadowColor
            );
    }

    // The first colour comes back at once.
    private void Set(Component target, Func<Color> get, Action<Color> set, Color? color, Color first)
    {
        if (_tweens.Remove(target, out var last))
            last.Kill();
        if (color is { } wanted && TweenColors)
            _tweens[target] = Tweens.Value(get, set, wanted, TweenTime).On(target);
        else
            set(color ?? first);
    }
}
