using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>Knows the achievements, how far the player has got with them, and the levels to which their pages lead.</summary>
public sealed class AchievementsManager : InjectableBaseWithModel<AchievementsManagerModel>, IAchievementsManager
{
    private readonly IAchievementsService _service;
    private readonly UserManager _users;
    private readonly ExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly RemoteStorageFacade<RemoteStorageModel.Achievements> _remote;
    private readonly FeatureProgressionManager _features;
    private readonly RepeatedRequest _request;

    public AchievementsManager(
        IAchievementsService service,
        UserManager users,
        ExvoManager experiments,
        EconomyManager economy,
        RemoteStorageManager remoteStorage,
        IReadOnlyObservable<bool> isOnline,
        FeatureProgressionManager features,
        Outbox outbox
    )
    {
        (_service, _users, _experiments) = (service, users, experiments);
        (_economy, _features) = (economy, features);
        _remote = remoteStorage.Facade<RemoteStorageModel.Achievements>();
        _request = Own(new RepeatedRequest(isOnline, TryFetch));
        outbox.WhenLate<PagesClaim>(this, (_, _) => Task.WhenAll(users.FetchAllUserData(), _request.Begin()));
        Init(users, experiments, economy, features);
    }

    public IReadOnlyList<AchievementModel> Achievements =>
        [
            .. from definition in Model.Definitions
            join progress in Model.Progress on definition.Id equals progress.Id
            select new AchievementModel(definition, progress),
        ];

    public int MaxLevel => Model.Levels.Count;

    public int PlayerLevel => Math.Max(_users.CurrentUser?.Level ?? 1, 1);

    /// <summary>Of the level at which the player is.</summary>
    public int Pages => _users.CurrentUser?.UserData.XpForCurrentLevel ?? 0;

    /// <summary>0 for the last level.</summary>
    public int PagesOfLevel => _users.CurrentUser?.UserData.XpToNextLevel ?? 0;

    public BookProgress Book => new(PlayerLevel, Pages, PagesOfLevel);

    /// <summary>A device on which he has never played knows nothing of it at first.</summary>
    public Task WhenBookKnown =>
        _users.CurrentUser?.UserData.XpToNextLevel is null ? _users.WhenUserData : Task.CompletedTask;

    public IEnumerable<ClaimableItemModel> UnclaimedLevelUps =>
        _economy.ClaimableItemMap.Values.Where(static item => item.Data.ClaimType == ClaimType.AchievementLevelUp);

    /// <summary>What the player has reached and not looked at, and what was added.</summary>
    public int ListBadgeCount =>
        IsFeatureUnlocked
            ? _economy.UnclaimedAchievements().Count() + (AddedIds.Length > 0 ? Achievements.Count(IsAdded) : 0)
            : 0;

    /// <summary>Prizes that wait on the map, and levels that the player hasn't seen there.</summary>
    public int MapBadgeCount =>
        IsFeatureUnlocked ? _economy.UnclaimedAchievementRewardsItems().Count() + UnseenLevels : 0;

    public bool IsFeatureUnlocked => _features.IsFeatureUnlocked(MilestoneFeatureNames.Achievements);

    /// <summary>Not every tier has a dialog of its own.</summary>
    public bool CanShowMoreDialogsToday =>
        Model.DialogShownDate.Date != Today
        || !Settings.IsOn("completion_dialog_cap_enabled")
        || Model.NumberOfDialogsShownToday < Cap("completion_dialog_cap");

    /// <summary>The player knows what the pages of a tier are good for, from whatever device.</summary>
    public bool HasSeenAchievementCompleteFTUE => _remote.Model.HasSeenAchievementCompleteFTUE.Value;

    /// <summary>The player knows the introduction.</summary>
    public bool AchievementLaunchFTUEShown => _remote.Model.AchievementLaunchFTUEShown.Value;

    private int UnseenLevels => Model.LastVisitLevelSeen > 0 ? Math.Max(PlayerLevel - Model.LastVisitLevelSeen, 0) : 0;

    private ExvoResult? Settings => _experiments.GetOptimization(ExvoOptimizations.Achievements);

    private static DateTime Today => TimeUtils.ServerDateTime().Date;

    public AchievementModel? GetAchievementModel(int id) => Achievements.FirstOrDefault(one => one.Id == id);

    /// <summary>The pages that lead to a level from the one before.</summary>
    public int GetPagesTo(int level) => Model.Levels.Find(one => one.Level == level - 1)?.XpToNextLevel ?? 0;

    /// <returns>None for one that brings nothing.</returns>
    public PackageModel? GetPrize(int level) =>
        _economy.GetPackageModel(Model.Levels.Find(one => one.Level == level)?.Grant?.LevelUpRewardPackageIdentifier);

    /// <returns>None for a product that no level brings.</returns>
    public int? GetLevelWith(string productId) =>
        Model
            .Levels.Find(one =>
                GetPrize(one.Level)?.PackageProducts.Any(line => line.ProductIdentifier == productId) is true
            )
            ?.Level;

    public ClaimableItemModel? GetUnclaimedPrize(int level) =>
        _economy.UnclaimedAchievementRewardsItems().FirstOrDefault(item => item.Data.GrantingLevel == level);

    /// <summary>A prize waits for a level to which the player hasn't come yet, as far as this device knows.</summary>
    public bool HasPrizeAhead =>
        _economy.UnclaimedAchievementRewardsItems().Any(item => item.Data.GrantingLevel > PlayerLevel);

    /// <returns>Ends with the first attempt.</returns>
    public Task FetchAchievementProgress() => _request.Begin();

    public bool IsNew(AchievementModel achievement, int tier) =>
        IsAdded(achievement) || achievement.GetCompletionDate(tier) is { } date && date > Model.LastVisit;

    public void RegisterAchievementListVisit()
    {
        Model.LastVisit = TimeUtils.ServerDateTime();
        Model.NewAchievementBadgesSeenIds = [.. Model.NewAchievementBadgesSeenIds.Union(AddedIds)];
        Save();
        GameEventBus.Instance.Dispatch(AchievementsMarkAsSeenEvent.Instance);
    }

    public void MarkAsLevelSeenInMap()
    {
        if (Model.LastVisitLevelSeen >= PlayerLevel)
            return;
        Model.LastVisitLevelSeen = PlayerLevel;
        Save();
        GameEventBus.Instance.Dispatch(AchievementsMarkAsSeenEvent.Instance);
    }

    public void MarkAchievementLaunchFtueSeen() => _remote.Model.AchievementLaunchFTUEShown.Value = true;

    public void ForgetAchievementLaunchFtue() => _remote.Model.AchievementLaunchFTUEShown.Value = false;

    public void MarkAchievementTierCompleteFtueSeen() => _remote.Model.HasSeenAchievementCompleteFTUE.Value = true;

    public void MarkLifetimeTooltipShown()
    {
        if (Model.HasShownLifetimeAchievementTutorialTooltip)
            return;
        Model.HasShownLifetimeAchievementTutorialTooltip = true;
        Save();
    }

    public void MarkDialogShown()
    {
        Model.NumberOfDialogsShownToday = Model.DialogShownDate.Date == Today ? Model.NumberOfDialogsShownToday + 1 : 1;
        Model.DialogShownDate = Today;
        Save();
    }

    /// <returns>Whether one more banner may show today.</returns>
    public bool TryCountBanner()
    {
        var shown = Model.BannerShownDate.Date == Today ? Model.NumberOfBannersShownToday : 0;
        if (shown >= Cap("progress_notification_viewcap"))
            return false;
        (Model.BannerShownDate, Model.NumberOfBannersShownToday) = (Today, shown + 1);
        Save();
        return true;
    }

    protected override void InitializeAfterHydrate() => Events.Add<AchievementTierCompletedHubletEvent>(Fetch);

    protected override async Task DoLogin()
    {
        await _users.WhenCurrentUser;
        Fetch();
    }

    private void Fetch() => _request.Begin().DoNotAwait(Log<AchievementsManager>.Instance);

    private int Cap(string variable) => Settings?.GetOrDefaultVariable(variable, 0) ?? 0;

    private int[] AddedIds => Settings?.GetJSONVariable<int[]>("new_achievement_ids") ?? [];

    private bool IsAdded(AchievementModel achievement) =>
        achievement.CompletedTierCount == 0
        && AddedIds.Contains(achievement.Id)
        && !Model.NewAchievementBadgesSeenIds.Contains(achievement.Id);

    private async Task<bool> TryFetch()
    {
        var (definitions, progress, levels) = (
            _service.FetchAchievementDefinitions(),
            _service.FetchAchievementProgress(),
            _service.FetchLevels()
        );
        await Task.WhenAll(definitions, progress, levels);
        if (
            (await definitions).ResponseValue?.Achievements is not { } all
            || (await progress).ResponseValue?.Achievements is not { } reached
            || (await levels).ResponseValue?.Levels is not { } table
        )
        {
            Log<AchievementsManager>.Error("The achievements didn't come: {0}", (await progress).ErrorInfo);
            return false;
        }
        (Model.Definitions, Model.Progress, Model.Levels) = (all, reached, table);
        // What the player has reached before he came to this device isn't news.
        if (Model.LastVisit == default)
            Model.LastVisit = TimeUtils.ServerDateTime();
        if (Model.LastVisitLevelSeen == 0)
            Model.LastVisitLevelSeen = _users.CurrentUser?.Level ?? 0;
        Save();
        GameEventBus.Instance.Dispatch(AchievementsProgressUpdatedEvent.Instance);
        return true;
    }
}
