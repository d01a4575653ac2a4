using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives a button the colours that its feature's theme has for it.</summary>
public sealed class UIThemedButtonBinder : UIThemedBinderBase
{
    /// <summary>The key names one colour, and the others follow from it.</summary>
    [Set]
    public bool UseColorsConfig { get; set; }

    [Set]
    public string ButtonKey { get; set; } = "";

    [Set]
    public PropertyIndexPair ButtonKeyProperty { get; set; }

    /// <summary>Without one, that beside it.</summary>
    [Set]
    public BasicGraphicButton? Target { get; set; }

    protected override void OnBind()
    {
        Target ??= Object.Get<BasicGraphicButton>();
        if (Target.OrNull() is not { } target)
            return;
        if (FindColors(KeyFrom(ButtonKeyProperty, ButtonKey)) is { } colors)
        {
            target.ButtonColors = colors;
            target.Enabled = true;
        }
        else if (FallbackBehavior == FallbackBehavior.DisableTarget)
        {
            target.Enabled = false;
        }
        else if (FallbackBehavior == FallbackBehavior.SetDefault)
        {
            target.ResetToDefaults();
        }
    }

    private SerializedButtonColors? FindColors(string key)
    {
        if (!UseColorsConfig)
            return Theme?.GetButtonColors(key);
        return Theme?.GetColor(key) is { } color ? new() { MainColor = color } : null;
    }
}
