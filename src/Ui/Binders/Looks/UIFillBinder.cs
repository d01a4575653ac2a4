using Lightbox;

namespace Lexaloo.Ui;

public sealed class UIFillBinder : UIBinderBase
{
    private Tween? _transition;
    private bool _alreadySet;

    [Set]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public Picture? Target { get; set; }

    [Set]
    public Ease TransitionEase { get; set; } = Ease.Linear;

    /// <summary>The first value shows at once, unless it <see cref="BeginsEmpty"/>.</summary>
    [Set]
    public float TransitionDuration { get; set; }

    /// <summary>It fills up to its first value before the player's eyes.</summary>
    [Set]
    public bool BeginsEmpty { get; set; }

    /// <summary>Less than before is the beginning of the next level, and shows at once.</summary>
    [Set]
    public bool OnlyRises { get; set; }

    [Set]
    public float DelayDuration { get; set; }

    protected override void OnBind()
    {
        Target ??= Object.Get<Picture>();
        if (
            Target.OrNull() is not { } target
            || !BindProperty.IsBound
            || GetPropertyValue<object>(BindProperty) is not float fill
        )
            return;
        _transition?.Kill();
        if (BeginsEmpty && !_alreadySet)
            (target.Fill, _alreadySet) = (0, true);
        if (TransitionDuration > 0 && _alreadySet && !(OnlyRises && fill < target.Fill))
            _transition = target.FillTo(fill, TransitionDuration).Ease(TransitionEase).Delay(DelayDuration);
        else
            target.Fill = fill;
        _alreadySet = true;
    }
}
