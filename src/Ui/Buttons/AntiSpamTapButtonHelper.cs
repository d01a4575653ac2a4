using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a tap count only half a second after the last one, be that one that counted or not.</summary>
public sealed class AntiSpamTapButtonHelper : Component, IPointerClick
{
    private const float Seconds = 0.5f;

    private Button? _button;
    private BasicButtonBase? _basicButton;
    private AdvancedButton? _advancedButton;
    private Routine? _waiting;

    /// <summary>Comes with each tap.</summary>
    public void UpdateButtonInteraction()
    {
        // The tap itself may have hidden the button.
        if (!Object.IsActive)
            return;
        StopRoutine(_waiting);
        Guard(true);
        _waiting = StartRoutine(ReleaseLater());
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (_waiting is not null)
            UpdateButtonInteraction();
    }

    /// <summary>What doesn't count now won't any more.</summary>
    public void CancelAntiSpam()
    {
        StopRoutine(_waiting);
        _waiting = null;
    }

    protected override void OnCreated()
    {
        _button = Object.Get<Button>();
        _basicButton = Object.Get<BasicButtonBase>();
        _button?.Clicked.Raised += UpdateButtonInteraction;
        _basicButton?.OnTap.Raised += UpdateButtonInteraction;
        _advancedButton = Object.Get<AdvancedButton>();
        _advancedButton?.OnReleased.Raised += UpdateButtonInteraction;
        if (_button is null && _basicButton is null && _advancedButton is null)
            Log<AntiSpamTapButtonHelper>.Error(
                $"{Name}: ButtonHelper: no Button or BasicButtonBase or AdvancedButton found"
            );
    }

    // Nobody taps what is hidden, and it must not stay dead when it comes back.
    protected override void OnDisabled()
    {
        if (_waiting is null)
            return;
        CancelAntiSpam();
        Guard(false);
    }

    private IEnumerator<object?> ReleaseLater()
    {
        yield return Wait.Seconds(Seconds);
        _waiting = null;
        Guard(false);
    }

    private void Guard(bool isGuarded)
    {
        _button.OrNull()?.IsGuarded = isGuarded;
        _basicButton.OrNull()?.IsGuarded = isGuarded;
        _advancedButton.OrNull()?.IsGuarded = isGuarded;
    }
}
