/*
 * Connects the signals of an AdvancedButton on the same object to named view model functions while
 * this binder is enabled, and sets the button's disabled state from a bound flag. OnEnabled hands
 * each signal with its function and sound to Listen, which subscribes a closure and records the
 * pair in _listening. OnDisabled walks that list to unsubscribe and empties it, so the next
 * enabling starts afresh.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets an <see cref="AdvancedButton"/> call the view model. A sound without a function isn't played.</summary>
public sealed class UIAdvancedButtonBinder : UIBinderBase
{
    /// <summary>
    /// Keeps the very delegates that were added: each is a new closure, and only the same instance
    /// can be taken off its signal again.
    /// </summary>
    private readonly List<(Signal Signal, Action Action)> _listening = [];

    [Set]
    public UIAdvancedButtonEvent ButtonDisabledOn { get; set; } = new();

    [Set, BindableProperty(BindableMember.Function)]
    public string ReleasedAction { get; set; } = "";

    [Set]
    public string ReleasedSound { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function)]
    public string ReleasedOutsideAction { get; set; } = "";

    [Set]
    public string ReleasedOutsideSound { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function)]
    public string PressedAction { get; set; } = "";

    [Set]
    public string PressedSound { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function)]
    public string HeldAction { get; set; } = "";

    [Set]
    public string HeldSound { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function)]
    public string DisabledReleaseAction { get; set; } = "";

    [Set]
    public string DisabledReleaseSound { get; set; } = "";

    /// <summary>Binds with each of them.</summary>
    [Set]
    public UITrackingBinder? TouchTrackingBinder { get; set; }

    public AdvancedButton? Button => Object.Get<AdvancedButton>();

    /// <summary>
    /// OnBind reads nothing but this flag, so without it there is nothing to bind for.
    /// </summary>
    protected internal override bool NeedsBindEvents => ButtonDisabledOn.BindEvent.IsBound;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (Button is not { } button)
            return;
        Listen(button.OnReleased, ReleasedAction, ReleasedSound);
        Listen(button.OnReleasedOutside, ReleasedOutsideAction, ReleasedOutsideSound);
        Listen(button.OnPressed, PressedAction, PressedSound);
        Listen(button.OnHeld, HeldAction, HeldSound);
        Listen(button.OnReleasedDisabled, DisabledReleaseAction, DisabledReleaseSound);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        foreach (var (signal, action) in _listening)
            signal.Raised -= action;
        _listening.Clear();
    }

    protected override void OnBind()
    {
        // The button is off when flag and Inverse differ: true with Inverse false disables it,
        // true with Inverse true enables it. A value that isn't a bool leaves it as it is.
        if (ButtonDisabledOn.BindEvent.IsBound && GetPropertyValue<object>(ButtonDisabledOn.BindEvent) is bool flag)
            Button?.IsDisabled = flag != ButtonDisabledOn.Inverse;
    }

    private void Listen(Signal signal, string function, string sound)
    {
        if (function == "")
            return;
        // The names are captured here, so a function or sound that is set later counts only from
        // the next enabling on.
        Action action = () =>
        {
            SafeInvokeFunction(function);
            if (sound != "")
                ModelRoot?.Find<ISoundSystem>()?.OnAudioEvent(sound);
            TouchTrackingBinder.OrNull()?.OnGesture();
        };
        signal.Raised += action;
        _listening.Add((signal, action));
    }
}
