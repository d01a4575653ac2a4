/*
 * Shows whether chat is switched on and lets the player change it, with the setting itself as the
 * only source of the state.
 */
namespace Lexaloo.People;

/// <summary>Whether the player wants to talk at all.</summary>
public sealed class GlobalChatSettingsScreenViewModel : DialogViewModelBase
{
    public bool IsChatEnabled => ModelRoot.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings);

    /// <summary>Switching it on is done at once, switching it off is asked first.</summary>
    public void OnTogglePressed()
    {
        var wanted = !IsChatEnabled;
        PlayerSafetyTaxonomy.TrackGlobalChatSwitchToggled(wanted);
        // Here the setting stays as it is. DisableGlobalChatDialogViewModel changes it, and only
        // after the player has confirmed.
        if (!wanted)
        {
            ModelRoot.DialogManager.SpawnDialogWithData<DisableGlobalChatDialogViewModel>();
            return;
        }
        ModelRoot.SettingsManager.SwitchChat(on: true);
        PlayerSafetyTaxonomy.TrackToggleGlobalChatOnOrOff(true);
    }

    public void OnLearnMorePressed()
    {
        PlayerSafetyTaxonomy.TrackGlobalChatSettingsHelpshiftClicked();
        ModelRoot.ShowChatRules();
    }

    public override void WillClose() => PlayerSafetyTaxonomy.TrackGlobalChatSettingsGoBack();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(IsChatEnabled));
        // The setting can change while this screen is open, for instance through the confirming
        // dialog, so the switch has to follow the event.
        Events.Add<SettingsUpdatedEvent>(() => NotifyPropertyChanged(nameof(IsChatEnabled)));
    }
}
