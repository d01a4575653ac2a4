using Lightbox;

namespace Lexaloo.Ui;

public sealed class UIAspectRatioFitterBinder : UIBinderBase
{
    private (AspectMode Mode, float Ratio)? _default;

    [Set, Gives(typeof(AspectMode))]
    public PropertyIndexPair BindProperty { get; set; }

    [Set, Gives(typeof(float))]
    public PropertyIndexPair RatioBindProperty { get; set; }

    [Set]
    public FallbackBehavior FallbackBehavior { get; set; }

    [Set]
    public AspectFitter? Target { get; set; }

    protected override void OnBind()
    {
        Target ??= Object.Get<AspectFitter>();
        if (Target.OrNull() is not { } fitter)
            return;
        _default ??= (fitter.Mode, fitter.Ratio);
        if (BindProperty.IsBound && GetPropertyValue<AspectMode?>(BindProperty) is { } mode)
        {
            fitter.Ratio = (RatioBindProperty.IsBound ? GetPropertyValue<float?>(RatioBindProperty) : null)
                ?? fitter.Ratio;
            fitter.Mode = mode;
            fitter.Enabled = true;
        }
        else if (FallbackBehavior == FallbackBehavior.DisableTarget)
        {
            fitter.Enabled = false;
        }
        else if (FallbackBehavior == FallbackBehavior.SetDefault)
        {
            (fitter.Mode, fitter.Ratio) = _default.Value;
        }
    }
}
