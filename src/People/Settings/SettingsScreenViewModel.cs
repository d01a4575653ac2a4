using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>What the player can switch, and what they can do about their account.</summary>
public sealed class SettingsScreenViewModel : DialogViewModelBase, IEventSubscriber<IrvoAccountUpdatedEvent>
{
    /// <summary>Until the list stands where it belongs.</summary>
    private const float AutoScrollDelaySeconds = 0.5f;

    private EventHandle<IrvoAccountUpdatedEvent>? _accountUpdated;

    public IReadOnlyList<SettingsSectionModel> Sections { get; private set; } = [];

    /// <summary>A section, and a row in it.</summary>
    public (int Section, int Cell)? ScrollToParams { get; private set; }

    public static string Version => ModelRoot.Plenk.Get<AppInfo>().BuildFullVersion;

    public void OnEvent(IrvoAccountUpdatedEvent eventData) => UpdateSections();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GameEventBus.Instance.Subscribe(this, ref _accountUpdated);
        UpdateSections();
        if (data is not [SettingsListSectionType type, int cell])
            return;
        ScrollToParams = (Math.Max(0, Sections.Index().FirstOrDefault(place => place.Item.Type == type).Index), cell);
        NotifyPropertyChanged(nameof(ScrollToParams), AutoScrollDelaySeconds);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _accountUpdated);
        base.OnDestroyed();
    }

    private void UpdateSections()
    {
        Sections = ModelRoot.SettingsUIManager.GetSections();
        NotifyPropertyChanged(nameof(Sections));
    }
}
