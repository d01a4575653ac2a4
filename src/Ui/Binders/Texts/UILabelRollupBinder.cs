using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Counts from the number that it shows to the newest one.</summary>
public sealed class UILabelRollupBinder : UITextualBinderBase
{
    private long? _currentValue;
    private Tween? _counting;

    [Set, Gives(typeof(long))]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public float RollupDuration { get; set; }

    [Set]
    public Ease RollupEase { get; set; } = Ease.Linear;

    [Set]
    public bool IsCurrency { get; set; }

    /// <summary>Seconds before it begins to count.</summary>
    [Set]
    public float Delay { get; set; }

    [Set]
    public PropertyIndexPair Prefix { get; set; }

    [Set]
    public PropertyIndexPair Suffix { get; set; }

    public string CompileDynamicString(long input)
    {
        var number = IsCurrency
            ? StringFormatUtility.FormatLongForDollarCurrency(input, useDollarAsCurrencySymbol: true)
            : StringFormatUtility.FormatLong(input);
        return TextOf(Prefix) + number + TextOf(Suffix);
    }

    protected override void OnDestroyed()
    {
        _counting?.Kill();
        base.OnDestroyed();
    }

    protected override void OnBind()
    {
        if (!BindProperty.IsBound || GetPropertyValue<long?>(BindProperty) is not { } target)
            return;
        _counting?.Kill();
        if (_currentValue is not { } start || start == target)
        {
            Show(target);
            return;
        }
        var share = 0f;
        _counting = Tweens
            .Value(
                () => share,
                value => Show(start + (long)Math.Round((target - start) * (double)(share = value))),
                1,
                RollupDuration
            )
            .Ease(RollupEase)
            .Delay(Delay)
            .On(this);
    }

    private void Show(long value)
    {
        _currentValue = value;
        TextValue = CompileDynamicString(value);
    }

    private string? TextOf(PropertyIndexPair property) =>
        !property.IsBound ? null : Escape(GetPropertyValue<string>(property));
}
