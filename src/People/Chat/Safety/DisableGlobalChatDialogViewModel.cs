/*
 * Remembers which button was pressed and acts on it only in WillClose, so every way of closing is
 * tracked in one place.
 */
namespace Lexaloo.People;

/// <summary>Asks before the player's talks are switched off.</summary>
public sealed class DisableGlobalChatDialogViewModel : DialogViewModelBase
{
    /// <summary>
    /// Stays at this value if the dialog closes without either button, which leaves chat switched
    /// on.
    /// </summary>
    private string _answer = "dismiss";

    public void OnGlobalChatDialogCtaPressed()
    {
        _answer = "turn_off";
        Close();
    }

    public void OnGlobalChatDialogGoBack()
    {
        _answer = "go_back";
        Close();
    }

    public override void WillClose()
    {
        PlayerSafetyTaxonomy.TrackConfirmDisableGlobalChatDialogAction(_answer);
        // Only the explicit consent goes on to switch chat off; going back and dismissing both end
        // here with the event for a closed dialog.
        if (_answer != "turn_off")
        {
            GameEventBus.Instance.Dispatch(GlobalChatDisableDialogClosedEvent.Instance);
            return;
        }
        ModelRoot.SettingsManager.SwitchChat(on: false);
        GameEventBus.Instance.Dispatch(GlobalChatDisabledEvent.Instance);
        PlayerSafetyTaxonomy.TrackToggleGlobalChatOnOrOff(false);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        PlayerSafetyTaxonomy.TrackConfirmDisableGlobalChatDialogView();
    }
}
