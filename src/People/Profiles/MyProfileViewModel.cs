namespace Lexaloo.People;

/// <summary>The player's own profile.</summary>
public sealed class MyProfileViewModel
    : DialogViewModelBase,
        IDeepLinkableDialog,
        IEventSubscriber<UsersUpdatedEvent>,
        IEventSubscriber<UserStatsUpdatedEvent>
{
    private MyProfileUIManager? _manager;
    private bool _isLoaded;

    public UserModel? UserModel => ModelRoot.UserManager.CurrentUser;

    public StatsModel StatsModel =>
        ModelRoot.PlayerStatsManager.GetOrAddStatsModel(ModelRoot.UserManager.CurrentUserId);

    public bool HasThings => ModelRoot.InventoryUIManager.IsV2Enabled;

    /// <summary>How many of them are his and new.</summary>
    public NotificationBadgeModel ThingsBadge =>
        NotificationBadgeModel.Of(
            RedBadgeLocation.GamesListProfileInventory,
            ModelRoot.InventoryUIManager.NewThingsCount
        );

    /// <summary>What he owns, instead of what he has achieved.</summary>
    public bool ShowsThings { get; private set; }

    public bool ShowsStatistics => !ShowsThings && !AreStatisticsAwaited;

    /// <summary>Nobody reads zeros that may be from before his first game.</summary>
    public bool AreStatisticsAwaited =>
        !ShowsThings && !_isLoaded && StatsModel is not { IsKnown: true, AllTotalMoves: > 0 };

    /// <summary>The reading room opens only after some moves.</summary>
    public bool ShowsAchievements =>
        !ShowsThings && ModelRoot.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Achievements);

    public void ShowAbout() => Show(things: false);

    public void ShowThings() => Show(things: true);

    public void OnProfileSettingsPressed()
    {
        ProfileTaxonomy.TrackSettingsButtonClicks();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Settings);
    }

    public bool CanHandleDeepLink(DeepLinkParameters parameters) => parameters.LxScreenEnum == DeepLinkScreen.Profile;

    public void InitializeWithDeeplink(DeepLinkParameters parameters) => Initialize();

    public void OnEvent(UsersUpdatedEvent eventData)
    {
        if (UserModel is { } user && eventData.Pids.Contains(user.BriskoAccountId))
            NotifyPropertyChanged(nameof(UserModel));
    }

    public void OnEvent(UserStatsUpdatedEvent eventData)
    {
        if (eventData.HqxId == ModelRoot.UserManager.CurrentUserId)
            ShowStatistics();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ProfileTaxonomy.TrackProfileViewed();
        if (ModelRoot.LoginManager.IsGuestUser)
            LoginTaxonomy.TrackGuestAuthProfileOptions("viewed");
        Events.Add<UsersUpdatedEvent>(this);
        Events.Add<UserStatsUpdatedEvent>(this);
        Events.Add<MyProfileInventoryEvents>(() => NotifyPropertyChanged(nameof(ThingsBadge)));
        // What is known already shows at once.
        _manager = ModelRoot.MyProfileUIManager;
        _manager.OnProfileDataLoaded += HandleLoaded;
        _manager.LoadProfileDataAsync().DoNotAwait(Log<MyProfileViewModel>.Instance);
        if (Visit?.Part as bool? ?? data.FirstOrDefault() is ProfileNavigationRouteParameters { ShowsThings: true })
            ShowThings();
    }

    protected override void OnDestroyed()
    {
        _manager?.OnProfileDataLoaded -= HandleLoaded;
        base.OnDestroyed();
    }

    private void HandleLoaded()
    {
        _isLoaded = true;
        ShowStatistics();
    }

    private void ShowStatistics()
    {
        NotifyPropertyChanged(nameof(StatsModel));
        NotifyPropertyChanged(nameof(ShowsStatistics));
        NotifyPropertyChanged(nameof(AreStatisticsAwaited));
    }

    private void Show(bool things)
    {
        ShowsThings = things;
        Visit?.Part = things;
        NotifyPropertyChanged(nameof(ShowsThings));
        NotifyPropertyChanged(nameof(ShowsAchievements));
        ShowStatistics();
        if (things)
            ModelRoot.Find<PopupEventsTriggersManager>()?.TrySendTrigger("OnEnterInventory", Dialog);
    }
}
