/*
 * Puts the gradient that a feature's theme holds under a key onto a UIGradient. The target's own
 * look is saved once at creation; each bind shows the theme's gradient or else follows
 * FallbackBehavior, which can switch the target off or restore the saved look. Both ways of
 * showing go through Show, which also switches the target on again.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows a gradient of its feature's theme.</summary>
public sealed class UIThemedGradientBinder : UIThemedBinderBase
{
    private (UIGradient.Type Type, int Angle, IReadOnlyList<GradientColorKey> Colors) _default;

    [Set]
    public string ColorKey { get; set; } = "";

    [Set]
    public PropertyIndexPair ColorKeyProperty { get; set; }

    [Set]
    public GradientCentering GradientCentering { get; set; }

    /// <summary>Without one, that beside it.</summary>
    [Set]
    public UIGradient? Target { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        Target ??= Object.Get<UIGradient>();
        if (Target is { } target)
            _default = (target.GradientType, target.ColorAngle, target.ColorKeys);
    }

    protected override void OnBind()
    {
        if (Target.OrNull() is not { } target)
            return;
        if (Theme?.GetGradient(KeyFrom(ColorKeyProperty, ColorKey)) is { } gradient)
        {
            // A type or angle that the theme leaves out stays as the target has it at this moment,
            // not as it was saved.
            Show(
                target,
                gradient.GradientType ?? target.GradientType,
                gradient.ColorAngle ?? target.ColorAngle,
                Center([.. gradient.ColorKeys.Select(static key => new GradientColorKey(key.At, key.Color))])
            );
        }
        else if (FallbackBehavior == FallbackBehavior.DisableTarget)
        {
            target.Enabled = false;
        }
        else if (FallbackBehavior == FallbackBehavior.SetDefault)
        {
            Show(target, _default.Type, _default.Angle, _default.Colors);
        }
    }

    private static void Show(UIGradient target, UIGradient.Type type, int angle, IReadOnlyList<GradientColorKey> colors)
    {
        (target.GradientType, target.ColorAngle) = (type, angle);
        if (!target.ColorKeys.SequenceEqual(colors))
            target.ColorKeys = colors;
        target.Enabled = true;
    }

    /// <summary>
    /// Mirrors a gradient of exactly two keys; other counts pass unchanged. With StartEndStart, red
    /// at 0 and blue at 1 become red at 0, blue at 0.5 and red at 1; EndStartEnd gives blue, red,
    /// blue.
    /// </summary>
    private GradientColorKey[] Center(GradientColorKey[] keys) =>
        (GradientCentering, keys) switch
        {
            (GradientCentering.StartEndStart, [var start, var end]) =>
            [
                start,
                new(0.5f, end.Color),
                new(1, start.Color),
            ],
            (GradientCentering.EndStartEnd, [var start, var end]) => [new(0, end.Color), new(0.5f, start.Color), end],
            _ => keys,
        };
}
