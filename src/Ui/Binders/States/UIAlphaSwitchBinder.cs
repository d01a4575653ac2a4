using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fades the objects of the state in, and all others out.</summary>
public sealed class UIAlphaSwitchBinder : UIStateSwitchBinderBase
{
    private const float AlphaComparisonTolerance = 0.001f;

    private readonly Dictionary<Component, Tween> _fades = [];

    [Set]
    public float AlphaOnTrue { get; set; } = 1;

    [Set]
    public float AlphaOnFalse { get; set; }

    /// <summary>Seconds of a fade; 0 for none.</summary>
    [Set]
    public float Duration { get; set; }

    /// <summary>While the binder's own object is hidden, nothing fades.</summary>
    [Set, ShowWhenSibling(nameof(DisableWhenTransparent))]
    public bool SnapOn { get; set; }

    /// <summary>The binder's own object is active only as long as something is seen.</summary>
    [Set]
    public bool DisableWhenTransparent { get; set; }

    protected override void Process(SceneObject go, bool active)
    {
        var alpha = active ? AlphaOnTrue : AlphaOnFalse;
        if (go.Get<Graphic>() is { } graphic && IsNew(graphic, graphic.Color.A / 255f, alpha))
            Change(graphic, graphic.FadeTo, () => graphic.Color = graphic.Color.WithAlpha(alpha), alpha);
        if (go.Get<Group>() is { } group && IsNew(group, group.Alpha, alpha))
            Change(group, group.FadeTo, () => group.Alpha = alpha, alpha);
    }

    // A fade that has hardly begun may lead away from what is there. An alpha of a colour is one of 256.
    private bool IsNew(Component target, float alpha, float wanted)
    {
        if (_fades.Remove(target, out var last))
            last.Kill();
        return MathF.Abs(alpha - wanted) > AlphaComparisonTolerance + 0.5f / 255;
    }

    private void Change(Component target, Func<float, float, Tween> fade, Action snap, float alpha)
    {
        if (Duration <= 0 || DisableWhenTransparent && SnapOn && !Object.IsActive)
        {
            snap();
            Complete(alpha);
        }
        else
        {
            _fades[target] = fade(alpha, Duration).Ease(Ease.Linear).WhenComplete(() => Complete(alpha));
        }
    }

    private void Complete(float alpha)
    {
        if (DisableWhenTransparent && this.IsAlive())
            Object.Active = alpha > AlphaComparisonTolerance;
    }
}
