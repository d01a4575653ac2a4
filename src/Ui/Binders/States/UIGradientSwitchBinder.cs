using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives the gradient on its object the colours and the direction of the state.</summary>
public sealed class UIGradientSwitchBinder : UIStateBinderBase
{
    private UIGradient? _uiGradient;
    private UIGradient.Type _defaultType;
    private Gradient? _defaultGradient;
    private Tween? _tween;

    [Set]
    public bool TweenGradients { get; set; }

    [Set, ShowWhenSibling(nameof(TweenGradients))]
    public float TweenTime { get; set; } = 0.5f;

    [Set]
    public StateGradientPair[] Gradients { get; set; } = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        _uiGradient = Object.Get<UIGradient>();
        (_defaultType, _defaultGradient) = (_uiGradient?.GradientType ?? default, _uiGradient?.EffectGradient);
    }

    protected override void OnStateChanged(object stateObject)
    {
        var state = TextOf(stateObject);
        var row = Array.Find(Gradients, pair => pair.State == state);
        if (_uiGradient.OrNull() is not { } target || (row is null ? _defaultGradient : row.Gradient) is not { } wanted)
            return;
        target.GradientType = row?.Type ?? _defaultType;
        _tween?.Kill();
        if (!TweenGradients)
        {
            target.EffectGradient = wanted;
            return;
        }
        var (start, share) = (target.EffectGradient, 0f);
        _tween = Tweens
            .Value(
                () => share,
                value => target.EffectGradient = LerpGradient(start, wanted, share = value),
                1,
                TweenTime
            )
            .Ease(Ease.Linear)
            .On(target)
            .WhenComplete(() => target.EffectGradient = wanted);
    }

    // It has a colour wherever one of the two has one.
    private static Gradient LerpGradient(Gradient start, Gradient end, float share)
    {
        var colors =
            from time in start.ColorKeys.Concat(end.ColorKeys).Select(static key => key.Time).Distinct()
            select new GradientColorKey(time, Color.Lerp(start.At(time), end.At(time), share));
        var alphas =
            from time in start.AlphaKeys.Concat(end.AlphaKeys).Select(static key => key.Time).Distinct()
            select new GradientAlphaKey(time, float.Lerp(start.At(time).A, end.At(time).A, share) / 255);
        return new(colors, alphas);
    }
}
