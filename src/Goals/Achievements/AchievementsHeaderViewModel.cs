/*
 * Shows the player's level and page progress in a header that opens the achievements when pressed.
 * It stores nothing: each property reads the managers, and the events only tell the view to read
 * again. The subscriptions are made in HandleModelRootReady.
 */
namespace Lexaloo.Goals;

/// <summary>The player's level, and how many pages lead to the next. It leads to his achievements.</summary>
public sealed class AchievementsHeaderViewModel
    : ViewModelBase,
        IEventSubscriber<UsersUpdatedEvent>,
        IEventSubscriber<CurrentUserHqxDataLoadedEvent>,
        IEventSubscriber<HomeBarNeedsUpdateEvent>
{
    private static AchievementsManager Manager => ModelRoot.AchievementsManager;

    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    public int Level => Manager.PlayerLevel;

    public int Pages => Manager.Pages;

    public int PagesOfLevel => Manager.PagesOfLevel;

    public bool HasNextLevel => PagesOfLevel > 0;

    /// <summary>
    /// The last level has no pages to reach, so PagesOfLevel is 0; the bar is then full and nothing
    /// is divided by zero. 40 of 80 pages give 0.5.
    /// </summary>
    public float Part => HasNextLevel ? (float)Pages / PagesOfLevel : 1;

    public NotificationBadgeModel BadgeModel => ModelRoot.AchievementsUIManager.ProfileBadge;

    public void OnProfileCardPressed()
    {
        AchievementsTaxonomy.TrackAchievementWidgetClick();
        ModelRoot.AchievementsUIManager.OpenFromHomeBar();
    }

    public void OnEvent(UsersUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(CurrentUserHqxDataLoadedEvent eventData) => NotifyEverything();

    /// <summary>
    /// Announces the badge alone, as level and pages have events of their own.
    /// </summary>
    public void OnEvent(HomeBarNeedsUpdateEvent eventData) => NotifyPropertyChanged(nameof(BadgeModel));

    protected override void HandleModelRootReady()
    {
        Events.Add<UsersUpdatedEvent>(this);
        Events.Add<CurrentUserHqxDataLoadedEvent>(this);
        Events.Add<HomeBarNeedsUpdateEvent>(this);
        Initialize();
        NotifyEverything();
    }
}
