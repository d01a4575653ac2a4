/*
 * Flips one setting when the row is tapped, at once or after a dialog. Press takes the opposite of
 * the shown state and picks a path by item: Ask for leaderboards and for leaving Discover,
 * OfferChat for chat notifications while chat is off, Switch for the rest. While Ask waits for an
 * answer, _asked overrides the stored state, so the row shows a state that isn't saved yet. Switch
 * saves the setting and runs the side effects that some items have.
 */
namespace Lexaloo.People;

/// <summary>Switches a setting.</summary>
public sealed class SettingsToggleCellViewModel : SettingsCellViewModelBase
{
    /// <summary>What the player is still asked about.</summary>
    private bool? _asked;

    /// <summary>
    /// While a question is open the wanted state wins: stored on and asked to go off, the row shows
    /// off.
    /// </summary>
    public bool IsToggleOn => _asked ?? ModelRoot.SettingsManager.SettingCurrentlyEnabled(Item);

    private static bool IsChatOn =>
        ModelRoot.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings);

    public override void Press()
    {
        // A tap while the question is open is dropped, as _asked has a value until the dialog
        // closes.
        if (_asked is not null)
            return;
        var on = !IsToggleOn;
        switch (Item)
        {
            case SettingsListItem.Leaderboards:
                Ask(on, on ? "RewardedLeaderboardOptIn" : "RewardedLeaderboardOptOut");
                break;
            // Only leaving Discover is asked about; joining it falls to the default and switches
            // at once.
            case SettingsListItem.Discover when !on:
                Ask(on, "DiscoverOptOutDialog");
                break;
            case SettingsListItem.ChatNotifs when on && !IsChatOn:
                OfferChat();
                break;
            default:
                Switch(on);
                break;
        }
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Cleared before the view is notified, so the row starts from the stored state.
        _asked = null;
        base.InitializeInternal(parent, data);
        Events.Add<SettingsUpdatedEvent>(() => NotifyPropertyChanged(nameof(IsToggleOn)));
        NotifyPropertyChanged(nameof(IsToggleOn));
    }

    /// <summary>Shows the new state at once, and the old one again if the player thinks better of it.</summary>
    private void Ask(bool on, string dialogId)
    {
        _asked = on;
        NotifyPropertyChanged(nameof(IsToggleOn));
        // The confirm callback only sets this flag. The decision falls in the close callback, so
        // that confirming and closing without a yes both end in one place.
        var isConfirmed = false;
        ModelRoot.DialogManager.SpawnStandardDialog(
            dialogId,
            () => isConfirmed = true,
            onCloseCallback: () =>
            {
                // Cleared before Switch, so the row reads the stored state again when the update
                // arrives.
                _asked = null;
                if (isConfirmed)
                    Switch(on);
                else
                    NotifyPropertyChanged(nameof(IsToggleOn));
            },
            parent: this
        );
    }

    /// <summary>Nobody reaches a player whose chat is off: there is nothing to tell of.</summary>
    private void OfferChat()
    {
        const string goToSettings = "go_to_chat_settings";
        // Stays as it is if the dialog closes without either button. The notification setting
        // isn't switched on any of the three answers.
        var answer = "dismiss";
        PlayerSafetyTaxonomy.TrackGlobalChatNotificationsDialogView();
        ModelRoot.DialogManager.SpawnStandardDialog(
            "ChatEnableDialog",
            () => answer = goToSettings,
            () => answer = "go_back",
            () =>
            {
                PlayerSafetyTaxonomy.TrackGlobalChatNotificationsDialogAction(answer);
                if (answer == goToSettings)
                    ModelRoot.DialogManager.SpawnDialogWithData<GlobalChatSettingsScreenViewModel>();
            },
            parent: this
        );
    }

    private void Switch(bool on)
    {
        SettingsTaxonomy.TrackFieldToggled(Item, on);
        ModelRoot.SettingsManager.SetSettingEnabled(Item, on);
        // The tap itself was silent.
        if (Item == SettingsListItem.Sound && on)
            ModelRoot.SoundSystem.OnAudioEvent("buttonTap");
        // What the player wears he keeps: others still see it.
        if (Item == SettingsListItem.DisplayTileStyles)
            ModelRoot.CustomTilesManager.SetDisplayToggle(on).DoNotAwait(Log<SettingsToggleCellViewModel>.Instance);
        if (Item == SettingsListItem.MatchOfTheDay)
            SettingsTaxonomy.TrackMatchOfTheDayToggled(on);
        // The rest is for Discover alone, whose state is also sent as an opt-out and is therefore
        // negated: on gives an opt-out of false.
        if (Item != SettingsListItem.Discover)
            return;
        SettingsTaxonomy.TrackPlaySomeoneNewSetting(on);
        ModelRoot.DiscoverManager.SetOptOutStatus(!on).DoNotAwait(Log<SettingsToggleCellViewModel>.Instance);
    }
}
