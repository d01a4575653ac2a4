namespace Lexaloo.People;

/// <summary>The player's own profile.</summary>
public sealed class MyProfileViewModel
    : DialogViewModelBase,
        IDeepLinkableDialog,
        IEventSubscriber<UsersUpdatedEvent>,
        IEventSubscriber<UserStatsUpdatedEvent>
{
    private MyProfileVisit _visit = new(null);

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
            NotifyPropertyChanged(nameof(StatsModel));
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
        ModelRoot.MyProfileUIManager.LoadProfileDataAsync().DoNotAwait(Log<MyProfileViewModel>.Instance);
        _visit = ModelRoot.MyProfileUIManager.Visit;
        if (_visit.ShowsThings || data.FirstOrDefault() is ProfileNavigationRouteParameters { ShowsThings: true })
            ShowThings();
    }

    private void Show(bool things)
    {
        ShowsThings = _visit.ShowsThings = things;
        NotifyPropertyChanged(nameof(ShowsThings));
        NotifyPropertyChanged(nameof(ShowsAchievements));
        if (things)
            ModelRoot.Find<PopupEventsTriggersManager>()?.TrySendTrigger("OnEnterInventory", Dialog);
    }
}
