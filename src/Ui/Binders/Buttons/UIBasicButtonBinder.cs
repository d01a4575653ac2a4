/*
 * Carries two view model properties over to a button on each bind: one sets whether it can be
 * used, the other starts or stops its pulse. An empty name leaves that side of the button alone.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Switches a button on and off, and lets it pulse.</summary>
public sealed class UIBasicButtonBinder : UIBinderBase
{
    [Set, BindableProperty]
    public string InteractableBindProperty { get; set; } = "";

    /// <summary>A flag, or how often.</summary>
    [Set, BindableProperty]
    public string PulseBindProperty { get; set; } = "";

    [Set]
    public BasicButtonBase? BasicButton { get; set; }

    protected override void OnBind()
    {
        BasicButton ??= Object.Get<BasicButtonBase>();
        if (BasicButton.OrNull() is not { } button)
            return;
        if (InteractableBindProperty != "")
            button.SetInteractableState(GetPropertyValue<bool>(InteractableBindProperty), forceUpdate: false);
        if (PulseBindProperty == "")
            return;
        switch (GetPropertyValue<object>(PulseBindProperty))
        {
            case true:
                button.StartPulseAnimation(-1);
                break;
            // A count is passed on as it is, so 3 gives 3, while true above gives -1. Null and
            // values of other types match no case and leave the pulse as it was.
            case int and not 0 and var count:
                button.StartPulseAnimation(count);
                break;
            case false or 0:
                button.StopPulseAnimation(enablePulseImage: false);
                break;
        }
    }
}
