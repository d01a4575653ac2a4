/*
 * Turns a bound number into an alpha and applies it at once or as a fade. OnBind scales and clamps
 * the number, stops running fades and picks Fade or Set; both end in Complete, which may switch
 * the binder's object off.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives the graphic and the group on its object the alpha that a number says.</summary>
public sealed class UIAlphaBinder : UIBinderBase
{
    private const float Transparent = 0.001f;

    private readonly List<Tween> _fades = [];
    /// <summary>
    /// Null until the first bind, so that the first value is applied whatever it is.
    /// </summary>
    private float? _lastAlpha;

    [Set, Gives(typeof(float))]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public Graphic? TargetGraphic { get; set; }

    [Set]
    public Group? TargetCanvas { get; set; }

    [Set]
    public float Scale { get; set; } = 1;

    [Set]
    public float Offset { get; set; }

    /// <summary>Seconds of a fade; 0 for none.</summary>
    [Set]
    public float Duration { get; set; }

    /// <summary>While the binder's own object is hidden, nothing fades.</summary>
    [Set, ShowWhenSibling(nameof(DisableWhenTransparent))]
    public bool SnapOn { get; set; }

    /// <summary>The binder's own object is active only as long as something is seen.</summary>
    [Set]
    public bool DisableWhenTransparent { get; set; }

    protected override void OnBind()
    {
        // Looked up only if neither is set; one that is set alone stays alone.
        if (TargetGraphic is null && TargetCanvas is null)
            (TargetGraphic, TargetCanvas) = (Object.Get<Graphic>(), Object.Get<Group>());
        if (!BindProperty.IsBound)
            return;
        // With Scale -1 and Offset 1, a value of 0.25 gives 0.75.
        var alpha = Math.Clamp(Offset + GetPropertyValue<float>(BindProperty) * Scale, 0, 1);
        if (alpha == _lastAlpha)
            return;
        _lastAlpha = alpha;
        // Old fades would otherwise go on writing their own alpha.
        _fades.ForEach(static fade => fade.Kill());
        _fades.Clear();
        // Counts as visible without DisableWhenTransparent, so SnapOn matters only together with
        // it.
        var isVisible = !DisableWhenTransparent || Object.Active;
        if (Duration > 0 && (isVisible || !SnapOn))
            Fade(alpha);
        else
            Set(alpha);
    }

    private void Fade(float alpha)
    {
        // A hidden object must be active for its fade to be seen.
        Object.Active = true;
        if (TargetGraphic.OrNull() is { } graphic)
            _fades.Add(graphic.FadeTo(alpha, Duration).Ease(Ease.Linear).WhenComplete(() => Complete(alpha)));
        if (TargetCanvas.OrNull() is { } group)
            _fades.Add(group.FadeTo(alpha, Duration).Ease(Ease.Linear).WhenComplete(() => Complete(alpha)));
    }

    private void Set(float alpha)
    {
        if (TargetGraphic.OrNull() is { } graphic)
            graphic.Color = graphic.Color.WithAlpha(alpha);
        TargetCanvas.OrNull()?.Alpha = alpha;
        Complete(alpha);
    }

    private void Complete(float alpha)
    {
        // A fade may end after the binder is gone, hence the check.
        if (DisableWhenTransparent && this.IsAlive())
            Object.Active = alpha > Transparent;
    }
}
