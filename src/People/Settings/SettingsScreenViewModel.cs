using Brisko.Content.QLocalization;

namespace Lexaloo.People;

/// <summary>What the player can switch, and what they can do about their account.</summary>
public sealed class SettingsScreenViewModel : DialogViewModelBase
{
    /// <summary>Until the list stands where it belongs.</summary>
    private const float AutoScrollDelaySeconds = 0.5f;

    private LocaleSelectorBase? _locales;

    public IReadOnlyList<SettingsSectionModel> Sections { get; private set; } = [];

    /// <summary>A section, and a row in it.</summary>
    public (int Section, int Cell)? ScrollToParams { get; private set; }

    /// <summary>That of the game, and that of its content.</summary>
    public static string Version =>
        $"{ModelRoot.Plenk.Get<AppInfo>().BuildFullVersion} {ModelRoot.Find<DLCSystemCoordinator>()?.SummarizedManifestHash}".TrimEnd();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<IrvoAccountUpdatedEvent>(UpdateSections);
        Events.Add<AccountSettingsUpdatedEvent>(UpdateSections);
        Events.Add<CurrentUserHqxDataLoadedEvent>(UpdateSections);
        Events.Add<ExvoExperimentsFetchedEvent>(UpdateSections);
        Events.Add<TileStylesToldEvent>(UpdateSections);
        _locales = LocUtils.Packages?.LocaleSelector;
        _locales?.LocaleChanged += OnLocaleChanged;
        UpdateSections();
        if (data is not [SettingsListSectionType type, int cell])
            return;
        ScrollToParams = (Math.Max(0, Sections.Index().FirstOrDefault(place => place.Item.Type == type).Index), cell);
        NotifyPropertyChanged(nameof(ScrollToParams), AutoScrollDelaySeconds);
    }

    protected override void OnDestroyed()
    {
        _locales?.LocaleChanged -= OnLocaleChanged;
        base.OnDestroyed();
    }

    /// <summary>Some rows are only for English.</summary>
    private void OnLocaleChanged(object? sender, LocaleChangedEventArgs e) => UpdateSections();

    private void UpdateSections()
    {
        Sections = ModelRoot.SettingsUIManager.GetSections();
        NotifyPropertyChanged(nameof(Sections));
    }
}
