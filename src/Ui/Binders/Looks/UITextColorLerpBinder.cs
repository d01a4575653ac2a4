/*
 * Each bind hands the colours, the bound number, the fade time and a delay to a ColorFade, whose
 * callback writes the colours it gives to ColorValue of the text base class.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fades a text to the colour that a number chooses.</summary>
public sealed class UITextColorLerpBinder : UITextualBinderBase
{
    private readonly ColorFade _fade;

    public UITextColorLerpBinder() => _fade = new(this, color => ColorValue = color);

    [Set, Gives(typeof(int))]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public Color[] Colors { get; set; } = [];

    [Set]
    public float SwapTimeSeconds { get; set; } = 1;

    [Set]
    public float DelaySeconds { get; set; }

    protected override void OnBind() =>
        _fade.Go(Colors, GetPropertyValue<int>(BindProperty), SwapTimeSeconds, DelaySeconds);
}
