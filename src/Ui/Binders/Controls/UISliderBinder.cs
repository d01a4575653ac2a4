/*
 * Drives a slider from the view model, by one value or by a value divided by a total. Each bind
 * reads the number, maps it through Scale if asked to, and compares it with the last target in
 * _targetValue. A new target is then reached by a tween or set at once, and OnSlideComplete is
 * raised at the end of either. A bind that brings the same number does nothing more and raises no
 * signal.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Moves a slider to a value, or to a value's share of a total.</summary>
public sealed class UISliderBinder : UIBinderBase
{
    /// <summary>Which changes are eased.</summary>
    public enum EaseDirection
    {
        Positive,
        Negative,
        Both,
    }

    /// <summary>
    /// Where the slider was last sent, not where it stands during a tween; null until a bind has
    /// given it a target.
    /// </summary>
    private float? _targetValue;
    private Tween? _easing;
    private bool _hasBound;

    [Set]
    public Signal OnSlideComplete { get; set; } = new();

    [Set]
    public Slider? Target { get; set; }

    [Set, Gives(typeof(float))]
    public PropertyIndexPair BindProperty { get; set; }

    [Set, Gives(typeof(float))]
    public PropertyIndexPair ValueProperty { get; set; }

    [Set, Gives(typeof(float))]
    public PropertyIndexPair TotalProperty { get; set; }

    /// <summary>Says each time whether it is eased.</summary>
    [Set, Gives(typeof(bool))]
    public PropertyIndexPair HandleEaseProperty { get; set; }

    [Set]
    public bool Ease { get; set; }

    [Set]
    public bool IgnoreEaseOnFirstBind { get; set; }

    [Set]
    public Ease EaseType { get; set; } = Lightbox.Ease.Linear;

    [Set]
    public EaseDirection Direction { get; set; } = EaseDirection.Both;

    [Set]
    public float Duration { get; set; } = 1;

    /// <summary>Draws the value anew between the points of the two lists.</summary>
    [Set]
    public bool ScaleValues { get; set; }

    [Set, ShowWhenSibling(nameof(ScaleValues))]
    public float[] PreScaleValues { get; set; } = [];

    [Set, ShowWhenSibling(nameof(ScaleValues))]
    public float[] ScaleToValues { get; set; } = [];

    protected override void OnBind()
    {
        Target ??= Object.Get<Slider>();
        // A bound property overwrites the Ease setting at each bind.
        if (HandleEaseProperty.IsBound)
            Ease = GetPropertyValue<bool>(HandleEaseProperty);
        var value = ReadValue();
        if (ScaleValues)
            value = Scale(value);
        var isFirst = !_hasBound;
        _hasBound = true;
        if (Target.OrNull() is not { } slider || value == _targetValue)
            return;
        // Before there is a target, the change is measured from the slider's minimum: with a Min
        // of 0, a first value of 0.4 is a rise of 0.4 and counts as Positive.
        var change = value - (_targetValue ?? slider.Min);
        _targetValue = value;
        // A tween still under way would go on pulling the slider towards the old target.
        _easing?.Kill();
        if (Ease && IsEased(change) && !(isFirst && IgnoreEaseOnFirstBind))
        {
            _easing = slider.ValueTo(value, Duration).Ease(EaseType).WhenComplete(OnSlideComplete.Raise);
            return;
        }
        slider.Value = value;
        OnSlideComplete.Raise();
    }

    /// <summary>
    /// A fall from 0.8 to 0.3 is a change of -0.5: it is eased for Negative and Both, and set at
    /// once for Positive.
    /// </summary>
    private bool IsEased(float change) =>
        Direction switch
        {
            EaseDirection.Positive => change > 0,
            EaseDirection.Negative => change < 0,
            _ => true,
        };

    private float ReadValue()
    {
        // BindProperty wins over the pair. The share needs both of the others bound, and 3 of a
        // total of 12 gives 0.25.
        if (BindProperty.IsBound)
            return GetPropertyValue<float>(BindProperty);
        if (!ValueProperty.IsBound || !TotalProperty.IsBound)
            return 0;
        // Nothing of nothing is no progress yet.
        var total = GetPropertyValue<float>(TotalProperty);
        return total == 0 ? 0 : GetPropertyValue<float>(ValueProperty) / total;
    }

    // Evenly from 0 to the first point, and from each point to the next; beyond the last one a value stays as it is.
    private float Scale(float value)
    {
        if (PreScaleValues.Length == 0 || PreScaleValues.Length != ScaleToValues.Length)
        {
            Log<UISliderBinder>.Error(
                "UISliderBinder Incorrect Scale Parameters! preScaleValues and scaleToValues array cannot be empty and need to have the same length"
            );
            return value;
        }
        // With points 10 and 20 and targets 50 and 100, 15 lies beyond the first point and halfway
        // to the second, so it gives 75; 5 gives 25, and 25 stays 25. The first point that isn't
        // below the value ends the search, so the points have to be in rising order.
        var (from, to) = (0f, 0f);
        for (var i = 0; i < PreScaleValues.Length; i++)
        {
            var (next, nextTo) = (PreScaleValues[i], ScaleToValues[i]);
            if (next < 0 || nextTo < 0)
            {
                Log<UISliderBinder>.Error("UISliderBinder Scaling failed since scale parameters cannot be negative");
                return value;
            }
            // With a first point of 0, a value of 0 takes that point's target directly, as the
            // division would be 0 by 0.
            if (value <= next)
                return next == from ? nextTo : float.Lerp(to, nextTo, (value - from) / (next - from));
            (from, to) = (next, nextTo);
        }
        return value;
    }
}
