using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>Whether the player wants to talk at all.</summary>
public sealed class GlobalChatSettingsScreenViewModel : DialogViewModelBase, IEventSubscriber<SettingsUpdatedEvent>
{
    private EventHandle<SettingsUpdatedEvent>? _settings;

    public bool IsChatEnabled => ModelRoot.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings);

    /// <summary>Switching it on is done at once, switching it off is asked first.</summary>
    public void OnTogglePressed()
    {
        var wanted = !IsChatEnabled;
        PlayerSafetyTaxonomy.TrackGlobalChatSwitchToggled(wanted);
        if (!wanted)
        {
            ModelRoot.DialogManager.SpawnDialogWithData<DisableGlobalChatDialogViewModel>();
            return;
        }
        ModelRoot.SettingsManager.SetSettingEnabled(SettingsListItem.GlobalChatSettings, true);
        PlayerSafetyTaxonomy.TrackToggleGlobalChatOnOrOff(true);
    }

    public void OnLearnMorePressed()
    {
        PlayerSafetyTaxonomy.TrackGlobalChatSettingsHelpshiftClicked();
        ModelRoot.ShowChatRules();
    }

    public override void WillClose() => PlayerSafetyTaxonomy.TrackGlobalChatSettingsGoBack();

    public void OnEvent(SettingsUpdatedEvent eventData) => NotifyPropertyChanged(nameof(IsChatEnabled));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(IsChatEnabled));
        GameEventBus.Instance.Subscribe(this, ref _settings);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _settings);
        base.OnDestroyed();
    }
}
