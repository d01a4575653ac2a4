/*
 * Each bind hands the colours, the bound number and the fade time to a ColorFade, which passes
 * colours back through a callback that looks up the picture anew each time.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fades a picture to the colour that a number chooses.</summary>
public sealed class UIColorLerpBinder : UIBinderBase
{
    private readonly ColorFade _fade;

    public UIColorLerpBinder() => _fade = new(this, color => Object.Get<Picture>()?.Color = color);

    [Set, Gives(typeof(int))]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public Color[] Colors { get; set; } = [];

    [Set]
    public float SwapTimeSeconds { get; set; } = 1;

    protected override void OnBind() => _fade.Go(Colors, GetPropertyValue<int>(BindProperty), SwapTimeSeconds);
}
