using Lexaloo.Events;

namespace Lexaloo.Home;

/// <summary>A tab of the home screen.</summary>
public sealed class HUDTabViewModel
    : ViewModelBase,
        IEventSubscriber<ActivePanelChangedEvent>,
        IEventSubscriber<TabBadgeChangedEvent>,
        IEventSubscriber<FeatureMilestoneUpdatedEvent>
{
    private static readonly Dictionary<string, MilestoneFeatureNames> Features = new()
    {
        ["ClubsHomeTab"] = MilestoneFeatureNames.Clubs,
        ["StandingsHomeTab"] = MilestoneFeatureNames.Leaderboards,
    };

    private ProtoHomeTab _tab = new();
    private readonly EventSubscriptions _events = new();
    private Handle<Sprite> _icon;

    [Set, RequireField]
    public Picture? Icon { get; set; }

    [Set, RequireField]
    public HomeTabMotion? Motion { get; set; }

    public string TabLocKey => _tab.TabNameLocKey ?? "";

    public bool IsSelected { get; private set; }

    /// <summary>Opens with the player's progress.</summary>
    public bool IsLocked =>
        Features.TryGetValue(_tab.Id, out var feature) && ModelRoot.FeatureProgressionManager.IsFeatureLocked(feature);

    /// <summary>How much there is to see, or a dot.</summary>
    public NotificationBadgeModel Badge => Known is { StringValue: null } badge ? badge : new();

    /// <summary>Such as "New", for a moment, and only until the player looks.</summary>
    public NotificationBadgeModel Word => !IsSelected && Known is { StringValue: not null } badge ? badge : new();

    private NotificationBadgeModel? Known =>
        ModelRoot.NavigationManager.TabBadges.GetValueOrDefault(_tab.Id)?.NotificationBadgeModel;

    private bool IsMoving => _tab is not { DisableGlowEffect: true, DisableScaleAnimation: true };

    private HomeLayoutController? Home =>
        ModelRoot.NavigationManager.HomeLayoutController.Value as HomeLayoutController;

    public void OnTap()
    {
        GameListTaxonomy.TrackNavigationTabClick(
            _tab.NavigationRoute,
            IsLocked,
            ModelRoot.Find<InGameEventsUIManager>()?.GameModesInTabEnabled == true
        );
        Home?.HandleTabPressAsync(_tab.NavigationRoute).DoNotAwait(Log<HUDTabViewModel>.Instance);
    }

    public void OnEvent(ActivePanelChangedEvent eventData) => Select(eventData.ActivePanelName == _tab.TabNameLocKey);

    public void OnEvent(TabBadgeChangedEvent eventData)
    {
        if (eventData.TabProtoId == _tab.Id)
        {
            NotifyPropertyChanged(nameof(Badge));
            NotifyPropertyChanged(nameof(Word));
        }
    }

    public void OnEvent(FeatureMilestoneUpdatedEvent eventData) => ShowLock();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _tab))
            return;
        base.InitializeInternal(parent, data);
        _events.Add<ActivePanelChangedEvent>(this);
        _events.Add<TabBadgeChangedEvent>(this);
        _events.Add<FeatureMilestoneUpdatedEvent>(this);
        _events.Add(ShowLock, ModelRoot.FtueFlagManager.FlagDataReady);
        IsSelected = Home?.ActivePanelIndex.Value == Array.IndexOf(ModelRoot.NavigationManager.HomeTabs, _tab);
        ShowIcon();
        if (IsSelected && IsMoving)
            Motion!.Select(isTapped: false);
    }

    protected override void OnDestroyed()
    {
        _events.End();
        _icon.Release();
        base.OnDestroyed();
    }

    private void ShowLock() => NotifyPropertyChanged(nameof(IsLocked));

    private void Select(bool isSelected)
    {
        if (isSelected == IsSelected)
            return;
        IsSelected = isSelected;
        NotifyPropertyChanged(nameof(IsSelected));
        NotifyPropertyChanged(nameof(Word));
        ShowIcon();
        if (!IsMoving)
            return;
        if (isSelected)
            Motion!.Select(isTapped: true);
        else
            Motion!.Deselect();
    }

    private void ShowIcon()
    {
        var icon = Content.Load<Sprite>((IsSelected ? _tab.SelectedSprite : _tab.UnSelectedSprite) ?? "");
        Icon!.Sprite = icon.WaitInPlace();
        _icon.Release();
        _icon = icon;
    }
}
