using Lexaloo.Common.Observables;
using Lexaloo.People;

namespace Lexaloo.Goals;

/// <summary>All achievements as a list, and the levels to which they lead as a way through books.</summary>
public sealed class AchievementsScreenViewModel : DialogViewModelBase
{
    private const float SecondsOfScroll = 0.7f;

    /// <summary>Whoever has looked around for so long needs no introduction.</summary>
    private const float SecondsToKnow = 10;

    private readonly SortedSet<int> _inSight = [];
    private double _openedAt;
    private int? _wantedLevel;

    /// <summary>The player's, and the highest that there is.</summary>
    private (int, int) _shownLevels;

    private static AchievementsManager Manager => ModelRoot.AchievementsManager;

    public AchievementsTab SelectedTab { get; private set; }

    public IReadOnlyList<AchievementsTab> AvailableTabs { get; } = Enum.GetValues<AchievementsTab>();

    public bool ShowAchievementsMap { get; private set; }

    public IReadOnlyList<AchievementCardData> AchievementCardsToShow { get; private set; } = [];

    /// <summary>Where the list goes when it shows others.</summary>
    public int FirstCard => 0;

    public IReadOnlyList<AchievementsMapGenreSectionModel> Levels => ModelRoot.AchievementsMapManager.Sections;

    /// <summary>The player's own, unless he has asked for another.</summary>
    public int ScrollIndex => IndexOf(_wantedLevel ?? Manager.PlayerLevel);

    public float ScrollSeconds { get; private set; }

    /// <summary>The player has scrolled so far that he doesn't see where he is.</summary>
    public bool IsAway => IsPlayerAbove || IsPlayerBelow;

    public bool IsPlayerAbove => _inSight.Count > 0 && IndexOf(Manager.PlayerLevel) < _inSight.Min;

    public bool IsPlayerBelow => _inSight.Count > 0 && IndexOf(Manager.PlayerLevel) > _inSight.Max;

    public UserModel? CurrentUser => ModelRoot.UserManager.CurrentUser;

    public NotificationBadgeModel AchievementBadgeModel => BadgeOf(ShowAchievementsMap ? Manager.ListBadgeCount : 0);

    public NotificationBadgeModel AchievementMapBadgeModel => BadgeOf(ShowAchievementsMap ? 0 : Manager.MapBadgeCount);

    /// <summary>All has come that the player gets when he opens it.</summary>
    public Task WhenSettled { get; private set; } = Task.CompletedTask;

    public void ShowList() => Show(map: false);

    public void ShowMap() => Show(map: true);

    public void UpdateLevelsThatISee(VisibilityUpdatedEvent change)
    {
        if (change.IsVisible)
            _inSight.Add(change.Index);
        else
            _inSight.Remove(change.Index);
        NotifyPropertyChanged(nameof(IsAway));
        NotifyPropertyChanged(nameof(IsPlayerAbove));
    }

    public void ScrollToPlayerLevel()
    {
        (_wantedLevel, ScrollSeconds) = (null, SecondsOfScroll);
        NotifyPropertyChanged(nameof(ScrollIndex));
        ScrollSeconds = 0;
    }

    public void ShowInfoDialog() => ModelRoot.AchievementsUIManager.ShowIntroduction("list ");

    public void Select(AchievementsTab tab)
    {
        SelectedTab = tab;
        AchievementsTaxonomy.TrackAchievementListViewedWithFilter(tab);
        foreach (var button in Object.Below<AchievementsButtonViewModel>())
            button.UpdateSelection();
        ShowCards();
        NotifyPropertyChanged(nameof(FirstCard));
    }

    public override void WillClose()
    {
        if (Clock.Now - _openedAt >= SecondsToKnow)
            Manager.MarkAchievementLaunchFtueSeen();
        Manager.RegisterAchievementListVisit();
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _openedAt = Clock.Now;
        Events.Add<AchievementsProgressUpdatedEvent>(ShowProgress);
        Events.Add<UsersUpdatedEvent>(FollowLevel);
        Events.Add<AchievementsMarkAsSeenEvent>(NotifyBadges);
        Events.Add<InventoryUpdatedEvent>(NotifyBadges);
        // What was just taken counts no more.
        Events.Add<InventoryBalanceUpdatedEvent>(NotifyBadges);
        // Whoever has found the way isn't told any more that it is open.
        ModelRoot.FeatureProgressionManager.MarkAchievementsUnlockDialogAsSeen();
        WhenSettled = Settle();
        WhenSettled.DoNotAwait(Log<AchievementsScreenViewModel>.Instance);
        ShowCards();
        var wanted = ModelRoot.NavigationManager.CurrentRoute.Value?.Parameters as AchievementNavigationRouteParameters;
        _wantedLevel = wanted?.LevelToScroll;
        Show(wanted is { ShowMap: true });
    }

    private static async Task Settle()
    {
        await Task.WhenAll(
            Manager.FetchAchievementProgress(),
            ModelRoot.AchievementsUIManager.ClaimUnclaimedAchievements()
        );
        // Another device has lifted the player, and left the prize.
        if (Manager.HasPrizeAhead)
            await ModelRoot.UserManager.FetchAllUserData();
        await ModelRoot.NavigationManager.WhenNotNavigating;
        await ModelRoot.DialogManager.DialogStack.IsStable.WhenValueIsTrueAsync();
    }

    private static NotificationBadgeModel BadgeOf(int count) =>
        NotificationBadgeModel.Of(RedBadgeLocation.Achievements, count);

    /// <summary>The way climbs.</summary>
    private int IndexOf(int level) => Math.Max(Levels.Count - level, 0);

    private void Show(bool map)
    {
        ShowAchievementsMap = map;
        NotifyPropertyChanged(nameof(ShowAchievementsMap));
        if (!map)
            AchievementsTaxonomy.TrackProfileListClicked();
        else
        {
            AchievementsTaxonomy.TrackAchievementMapShown();
            ShowLevels();
        }
        NotifyBadges();
    }

    private void ShowProgress()
    {
        ShowCards();
        FollowLevel();
    }

    /// <summary>The pages that wait for the player may lift him while he looks at the map.</summary>
    private void FollowLevel()
    {
        if (ShowAchievementsMap && _shownLevels != (Manager.PlayerLevel, Manager.MaxLevel))
            ShowLevels();
    }

    private void ShowLevels()
    {
        _shownLevels = (Manager.PlayerLevel, Manager.MaxLevel);
        Manager.MarkAsLevelSeenInMap();
        NotifyPropertyChanged(nameof(Levels));
        NotifyPropertyChanged(nameof(ScrollIndex));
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
                .ThenBy(static card => card.Achievement.IsLegacy)
                .ThenByDescending(static card => card.IsComplete ? 0 : card.Part)
                .ThenByDescending(static card => card.Achievement.GetCompletionDate(card.Tier)),
        ];
        NotifyPropertyChanged(nameof(AchievementCardsToShow));
    }

    /// <summary>What the player works on, and what he has reached last.</summary>
    private static IEnumerable<AchievementCardData> CardsOf(AchievementModel achievement)
    {
        if (!achievement.IsLegacy || achievement.CompletedTierCount == achievement.TierCount)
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
