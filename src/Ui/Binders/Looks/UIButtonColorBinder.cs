/*
 * Reads a button type and a colour text from the view model and writes them to the target button,
 * or to the one beside it. Where the text gives no colour, FallbackBehavior decides between the
 * button's defaults, turning it off, and leaving its colours alone.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives a button the scheme that follows from one colour.</summary>
public sealed class UIButtonColorBinder : UIBinderBase
{
    /// <summary>Gives a colour as a text.</summary>
    [Set, BindableProperty]
    public string BindButtonColorProperty { get; set; } = "";

    [Set, BindableProperty]
    public string BindButtonColorTypeProperty { get; set; } = "";

    [Set]
    public BasicGraphicButton? Target { get; set; }

    [Set]
    public FallbackBehavior FallbackBehavior { get; set; }

    protected override void OnBind()
    {
        Target ??= Object.Get<BasicGraphicButton>();
        if (Target.OrNull() is not { } button)
            return;
        button.ButtonColorType = GetPropertyValueOrDefault(BindButtonColorTypeProperty, button.ButtonColorType);
        if (Color.TryParse(GetPropertyValueOrDefault(BindButtonColorProperty, ""), null, out var color))
            button.ButtonColors = new() { MainColor = color };
        else if (FallbackBehavior == FallbackBehavior.SetDefault)
            button.ResetToDefaults();
        // Relies on a failed parse leaving color at its default. A later readable colour turns the
        // button on again.
        button.Enabled = color != default || FallbackBehavior != FallbackBehavior.DisableTarget;
    }
}
