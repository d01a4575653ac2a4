using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>What the player can switch, and what they can do about their account.</summary>
public sealed class SettingsScreenViewModel : DialogViewModelBase, IEventSubscriber<IrvoAccountUpdatedEvent>
{
    private EventHandle<IrvoAccountUpdatedEvent>? _accountUpdated;

    public IReadOnlyList<SettingsSectionModel> Sections { get; private set; } = [];

    public void OnEvent(IrvoAccountUpdatedEvent eventData) => ShowSections();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GameEventBus.Instance.Subscribe(this, ref _accountUpdated);
        ShowSections();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _accountUpdated);
        base.OnDestroyed();
    }

    /// <summary>A guest can keep their games, whom an address brings back can log out.</summary>
    private static bool IsOffered(ProtoSettingsCell cell) =>
        cell.Id switch
        {
            nameof(SettingsListItem.GuestAuthLoginEmail) => ModelRoot.LoginManager.IsGuestUser,
            nameof(SettingsListItem.Logout) => !ModelRoot.LoginManager.IsGuestUser,
            _ => true,
        };

    private void ShowSections()
    {
        Sections =
        [
            .. ModelRoot
                .Plenk.Get<IProtoDatabase>()
                .GetDataByType<ProtoSettingsCell>()
                .Values.Where(IsOffered)
                .OrderBy(static cell => cell.Place)
                .GroupBy(static cell => cell.Section)
                .OrderBy(static section => section.Key)
                .Select(static section => new SettingsSectionModel(section.Key, [.. section])),
        ];
        NotifyPropertyChanged(nameof(Sections));
    }
}
