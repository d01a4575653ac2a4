namespace Lexaloo.People;

/// <summary>Asks before the player's talks are switched off.</summary>
public sealed class DisableGlobalChatDialogViewModel : DialogViewModelBase
{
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
        if (_answer != "turn_off")
        {
            GameEventBus.Instance.Dispatch(GlobalChatDisableDialogClosedEvent.Instance);
            return;
        }
        ModelRoot.SettingsManager.SetSettingEnabled(SettingsListItem.GlobalChatSettings, false);
        // Who doesn't talk wants to hear of no message either, and only the back end can see to that.
        ModelRoot.SettingsManager.SetSettingEnabled(SettingsListItem.ChatNotifs, false);
        GameEventBus.Instance.Dispatch(GlobalChatDisabledEvent.Instance);
        PlayerSafetyTaxonomy.TrackToggleGlobalChatOnOrOff(false);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        PlayerSafetyTaxonomy.TrackConfirmDisableGlobalChatDialogView();
    }
}
