/*
 * Colours one graphic from the view model, and falls back by FallbackBehavior when GetColor gives
 * none. Subclasses can override GetColor to choose the colour another way, while OnBind keeps the
 * handling of alpha, visibility and the default.
 */
using Lightbox;

namespace Lexaloo.Ui;

public class UIColorBinder : UIBinderBase
{
    private Color? _defaultColor;

    [Set, Gives(typeof(Color))]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public Graphic? Target { get; set; }

    [Set]
    public FallbackBehavior FallbackBehavior { get; set; }

    /// <summary>Above 0, it takes the place of the colour's own.</summary>
    [Set]
    public float AlphaOverride { get; set; }

    /// <returns>None when there is nothing to show.</returns>
    protected virtual Color? GetColor() => BindProperty.IsBound ? GetPropertyValue<Color?>(BindProperty) : null;

    protected override void OnBind()
    {
        Target ??= Object.Get<Graphic>();
        if (Target.OrNull() is not { } target)
            return;
        // Must run before the first change below, since SetDefault restores this colour. Later
        // binds keep the first one.
        _defaultColor ??= target.Color;
        if (GetColor() is { } color)
        {
            // With AlphaOverride 0.5 the colour is shown at alpha 0.5; with 0 or less it keeps its
            // own.
            target.Color = AlphaOverride > 0 ? color.WithAlpha(AlphaOverride) : color;
            target.Enabled = true;
        }
        else if (FallbackBehavior == FallbackBehavior.DisableTarget)
        {
            target.Enabled = false;
        }
        else if (FallbackBehavior == FallbackBehavior.SetDefault)
        {
            target.Color = _defaultColor.Value;
        }
    }
}
