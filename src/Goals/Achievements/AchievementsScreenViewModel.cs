namespace Lexaloo.Goals;

/// <summary>All achievements as a list, and the levels to which they lead as a way through books.</summary>
public sealed class AchievementsScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<AchievementsProgressUpdatedEvent>,
        IEventSubscriber<AchievementsMarkAsSeenEvent>,
        IEventSubscriber<InventoryUpdatedEvent>
{
    private static AchievementsManager Manager => ModelRoot.AchievementsManager;

    public AchievementsTab SelectedTab { get; private set; }

    public IReadOnlyList<AchievementsTab> AvailableTabs { get; } = Enum.GetValues<AchievementsTab>();

    public bool ShowAchievementsMap { get; private set; }

    public IReadOnlyList<AchievementCardData> AchievementCardsToShow { get; private set; } = [];

    public IReadOnlyList<AchievementsMapGenreSectionModel> Levels => ModelRoot.AchievementsMapManager.Sections;

    /// <summary>The player's own.</summary>
    public int ScrollIndex => Math.Max(Levels.Count - Manager.PlayerLevel, 0);

    public NotificationBadgeModel AchievementBadgeModel => BadgeOf(ShowAchievementsMap ? Manager.ListBadgeCount : 0);

    public NotificationBadgeModel AchievementMapBadgeModel => BadgeOf(ShowAchievementsMap ? 0 : Manager.MapBadgeCount);

    public void ShowList() => Show(map: false);

    public void ShowMap() => Show(map: true);

    public void ShowInfoDialog()
    {
        AchievementsTaxonomy.TrackAchievementFTUEView("list ");
        ModelRoot.DialogManager.SpawnStandardDialog("AchievementsInfo");
    }

    public void Select(AchievementsTab tab)
    {
        SelectedTab = tab;
        AchievementsTaxonomy.TrackAchievementListViewedWithFilter(tab);
        foreach (var button in Object.Below<AchievementsButtonViewModel>())
            button.UpdateSelection();
        ShowCards();
    }

    public void OnEvent(AchievementsProgressUpdatedEvent eventData) => ShowCards();

    public void OnEvent(AchievementsMarkAsSeenEvent eventData) => NotifyBadges();

    public void OnEvent(InventoryUpdatedEvent eventData) => NotifyBadges();

    public override void WillClose()
    {
        Manager.RegisterAchievementListVisit();
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<AchievementsProgressUpdatedEvent>(this);
        Events.Add<AchievementsMarkAsSeenEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        ShowCards();
        Show(
            ModelRoot.NavigationManager.CurrentRoute.Value?.Parameters
                is AchievementNavigationRouteParameters { ShowMap: true }
        );
        Manager.FetchAchievementProgress().DoNotAwait(Log<AchievementsScreenViewModel>.Instance);
        ModelRoot
            .AchievementsUIManager.ClaimUnclaimedAchievements()
            .DoNotAwait(Log<AchievementsScreenViewModel>.Instance);
    }

    private static NotificationBadgeModel BadgeOf(int count) =>
        new() { NumericValue = count, BadgeDisplayType = count > 0 ? BadgeDisplayType.Text : BadgeDisplayType.Hide };

    private void Show(bool map)
    {
        ShowAchievementsMap = map;
        NotifyPropertyChanged(nameof(ShowAchievementsMap));
        if (!map)
            AchievementsTaxonomy.TrackProfileListClicked();
        else
        {
            AchievementsTaxonomy.TrackAchievementMapShown();
            Manager.MarkAsLevelSeenInMap();
            NotifyPropertyChanged(nameof(Levels));
            NotifyPropertyChanged(nameof(ScrollIndex));
        }
        NotifyBadges();
    }

    private void NotifyBadges()
    {
        NotifyPropertyChanged(nameof(AchievementBadgeModel));
        NotifyPropertyChanged(nameof(AchievementMapBadgeModel));
    }

    private void ShowCards()
    {
        AchievementCardsToShow =
        [
            .. Manager
                .Achievements.Where(one => SelectedTab == AchievementsTab.All || $"{one.Category}" == $"{SelectedTab}")
                .SelectMany(CardsOf)
                .OrderBy(GroupOf)
                .ThenByDescending(static card => card.IsComplete ? 0 : card.Part)
                .ThenByDescending(static card => card.Achievement.GetCompletionDate(card.Tier)),
        ];
        NotifyPropertyChanged(nameof(AchievementCardsToShow));
    }

    /// <summary>What the player works on, and what he has reached last.</summary>
    private static IEnumerable<AchievementCardData> CardsOf(AchievementModel achievement)
    {
        yield return new(achievement, achievement.CurrentTier);
        if (achievement.CompletedTierCount is > 0 and var last && last < achievement.CurrentTier)
            yield return new(achievement, last);
    }

    /// <summary>Just reached, in progress, untouched, reached earlier.</summary>
    private static int GroupOf(AchievementCardData card) =>
        Manager.IsNew(card.Achievement, card.Tier) ? 0
        : card.IsComplete ? 3
        : card.Achievement.Score > 0 ? 1
        : 2;
}
