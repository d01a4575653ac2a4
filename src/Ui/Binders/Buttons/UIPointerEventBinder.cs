/*
 * Turns clicks, presses and releases on an object into calls of named view model functions. When a
 * button shares the object, the click handler stands back and the button reports its taps through
 * Click, so that one tap doesn't call the function twice. A press sets _isPressed, which decides
 * whether the release after it is passed on.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Calls functions of the view model for what a finger does on its object.</summary>
public sealed class UIPointerEventBinder : UIBinderBase, IPointerClick, IPointerDown, IPointerUp
{
    private bool _isPressed;

    [Set, BindableProperty(BindableMember.Function)]
    public string OnPointerClick { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function)]
    public string OnPointerDown { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function)]
    public string OnPointerUp { get; set; } = "";

    protected internal override bool NeedsBindEvents => false;

    private BasicButtonBase? Button => Object.Get<BasicButtonBase>();

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (Button is not null)
            return;
        using var deed = Deed.Begin();
        Click();
    }

    void IPointerDown.OnPointerDown(PointerEvent e)
    {
        // Without a button this compares null with false, which differ, so the press counts; only
        // a button whose IsReactive is false blocks it.
        _isPressed = Button?.IsReactive != false;
        if (_isPressed)
            SafeInvokeFunction(OnPointerDown);
    }

    void IPointerUp.OnPointerUp(PointerEvent e)
    {
        // Asks for the press and not for the button's state now, so a press that was told gets its
        // release even if the button stopped reacting in between.
        if (_isPressed)
            SafeInvokeFunction(OnPointerUp);
        _isPressed = false;
    }

    /// <summary>The button on the same object tells by this of each tap that counts.</summary>
    internal void Click()
    {
        if (IsOn)
            SafeInvokeFunction(OnPointerClick);
    }

    protected override void OnBind() { }

    protected override void HandlePropertyChanged(object sender, string propertyName) { }
}
