/*
 * Drives one row of the settings screen and handles switches, email login and logout in the same
 * class. InitializeInternal takes the cell, its index and its section from data, and sets the
 * fields before the view is told to read the properties. Press then branches on the cell. A
 * switched setting comes back through SettingsUpdatedEvent, which makes the view read IsSwitchedOn
 * again. The event handle and the icon handle are held until OnDestroyed.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.People;

public sealed class SettingsCellViewModel : ViewModelBase, IEventSubscriber<SettingsUpdatedEvent>
{
    private EventHandle<SettingsUpdatedEvent>? _settingsUpdated;
    private ProtoSettingsCell _cell = new();
    private SettingsListItem _item;
    private Handle<Sprite> _icon;

    [Set, RequireField]
    public Picture Icon { get; set; } = null!;

    public LocKey TitleKey => LocMain.Key(_cell.TitleText ?? "");

    public bool IsToggle => _cell.IsToggle;

    /// <summary>
    /// Read from the settings manager on each call and not kept here; a row that isn't a toggle is
    /// off without asking.
    /// </summary>
    public bool IsSwitchedOn => IsToggle && ModelRoot.SettingsManager.SettingCurrentlyEnabled(_item);

    /// <summary>The cells of a section are one card.</summary>
    public bool IsFirst { get; private set; }

    /// <summary>
    /// In a section of three cells index 2 is the last; a lone cell is first and last at once.
    /// </summary>
    public bool IsLast { get; private set; }

    public void Press()
    {
        // An item that is neither a toggle nor one of the two named below does nothing when
        // pressed.
        if (IsToggle)
            ModelRoot.SettingsManager.SetSettingEnabled(_item, !IsSwitchedOn);
        else if (_item == SettingsListItem.GuestAuthLoginEmail)
            ModelRoot
                .LoginUIManager.LoginWithEmail(fromLoginScreen: false)
                .DoNotAwait(Log<SettingsCellViewModel>.Instance);
        else if (_item == SettingsListItem.Logout)
            AskToLogOut();
    }

    public void OnEvent(SettingsUpdatedEvent eventData) => NotifyPropertyChanged(nameof(IsSwitchedOn));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var (index, section) = ((int)data[1]!, (SettingsSectionModel)data[2]!);
        _cell = (ProtoSettingsCell)data[0]!;
        _item = Enum.Parse<SettingsListItem>(_cell.Id);
        (IsFirst, IsLast) = (index == 0, index == section.Count() - 1);
        base.InitializeInternal(parent, data);
        // When the row is initialized again the handle is already set, so it doesn't subscribe
        // twice.
        if (_settingsUpdated is null)
            GameEventBus.Instance.Subscribe(this, ref _settingsUpdated);
        ShowIcon();
        NotifyPropertyChanged(nameof(TitleKey));
        NotifyPropertyChanged(nameof(IsToggle));
        NotifyPropertyChanged(nameof(IsSwitchedOn));
        NotifyPropertyChanged(nameof(IsFirst));
        NotifyPropertyChanged(nameof(IsLast));
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _settingsUpdated);
        _icon.Release();
        base.OnDestroyed();
    }

    private void AskToLogOut()
    {
        GameEventBus.Instance.Dispatch(SettingsLogoutDialogOpenedEvent.Instance);
        var screen = RootDialogViewModel;
        ModelRoot.DialogManager.SpawnStandardDialog("SettingsLogOutDialog", () =>
        {
            // Nothing of the player stays in front of the title screen.
            screen?.Close();
            LogOut(loseUnsent: false);
        });
    }

    private static async void LogOut(bool loseUnsent)
    {
        // False leads to a second question, and a yes to it calls this method again with
        // loseUnsent set.
        if (!await ModelRoot.LoginManager.LogoutFromSettings(loseUnsent))
            ModelRoot.DialogManager.SpawnStandardDialog("SettingsUnsentDialog", static () => LogOut(loseUnsent: true));
    }

    private void ShowIcon()
    {
        var icon = Content.Load<Sprite>(_cell.Icon ?? "");
        Icon.Sprite = icon.WaitInPlace();
        // The old handle is let go only after the picture has the new sprite, so the picture isn't
        // left with a released one.
        _icon.Release();
        _icon = icon;
    }
}
