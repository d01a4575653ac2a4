/*
 * Sets the direction and colours of the gradient effect beside it, which is looked up once at
 * creation. Without that effect, binding does nothing.
 */
using Lightbox;

namespace Lexaloo.Ui;

public sealed class UIGradientBinder : UIBinderBase
{
    private UIGradient? _uiGradient;

    [Set, BindableProperty]
    public string GradientTypeProperty { get; set; } = "";

    [Set, BindableProperty]
    public string GradientColorsProperty { get; set; } = "";

    protected override void OnCreated()
    {
        // Looked up before the base method runs, so that the field is filled for whatever that
        // sets off.
        _uiGradient = Object.Get<UIGradient>();
        base.OnCreated();
    }

    protected override void OnBind()
    {
        if (_uiGradient.OrNull() is not { } gradient)
            return;
        gradient.GradientType = GetPropertyValueOrDefault(GradientTypeProperty, UIGradient.Type.Horizontal);
        // Without keys the gradient keeps its present colours, whereas the type above goes back to
        // Horizontal.
        if (
            GetPropertyValueOrDefault<IEnumerable<GradientColorKey>>(GradientColorsProperty, []) is { } keys
            && keys.Any()
        )
            gradient.EffectGradient = new(keys, []);
    }
}
