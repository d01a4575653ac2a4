namespace Lexaloo.Goals;

/// <summary>The season, with the goals whose keys open its levels.</summary>
public sealed class RewardsPassScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<GoalsClaimedEvent>,
        IEventSubscriber<PackagesUpdatedEvent>
{
    /// <summary>Goals keep their places while somebody looks at them.</summary>
    private readonly Dictionary<int, int[]> _orders = [];

    /// <summary>They fly to the season's bar.</summary>
    [Set, RequireField]
    public DooberingParticleSystem Keys { get; set; } = null!;

    public LocKey Title => ModelRoot.RewardsPassManager.SeasonName;

    public int DisplayLevel => Season?.DisplayedLevel ?? 1;

    public int NextLevel => DisplayLevel + 1;

    public bool IsLastLevel => Season?.LevelTarget == 0;

    public bool HasNextLevel => !IsLastLevel;

    public float ProgressPercent => Season?.ProgressPercent ?? 0;

    public int LevelProgress => Season?.LevelProgress ?? 0;

    public int LevelTarget => Season?.LevelTarget ?? 0;

    public long TimeLeft => ModelRoot.RewardsPassManager.TimeLeftInCurrentSeason;

    public IEnumerable<PersonalGoalsSectionModel> ActivePersonalChallenges =>
        GoalsList
            .GetSections()
            .Select(section => new PersonalGoalsSectionModel(
                section.Key,
                section.Challenge,
                section.Challenge.IsChained
                    ? [GoalsList.GetProgressingGoal(section.Challenge)]
                    : InOrder(section.Challenge)
            ))
            .OrderBy(section => GoalsList.IsCompleteAndClaimed(section.Challenge));

    /// <summary>The prizes, in place of the goals.</summary>
    public bool ShowsPrizes { get; private set; }

    public IReadOnlyList<RewardsPassChallengeReward> Levels => Season?.RewardsPassChallengeRewards ?? [];

    /// <summary>Where the player is.</summary>
    public int ScrollIndex => Math.Max((Season?.Level ?? 0) - 1, 0);

    public int GoalsCount => GoalsList.ClaimableGoalsCount;

    public bool HasGoalsToClaim => GoalsCount > 0;

    public int PrizesCount => ModelRoot.RewardsPassManager.Claimables.Count;

    public bool HasPrizes => PrizesCount > 0;

    public bool CanClaimAll => ShowsPrizes && HasPrizes;

    /// <summary>The gold pass is offered below the prizes.</summary>
    public bool CanBuy =>
        ShowsPrizes
        && !HasPrizes
        && !ModelRoot.RewardsPassManager.HasVipForCurrentSeason
        && ModelRoot.RewardsPassManager.VipPackage is not null;

    public AssetRef<object>? Sign => AssetRef.Of($"pictures/pass/{ModelRoot.RewardsPassManager.Theme}/icon");

    public bool HasNoGoals => !ShowsPrizes && !ActivePersonalChallenges.Any();

    private static RewardsPassDooberChallengeModel? Season =>
        ModelRoot.RewardsPassManager.CurrentRewardsPassDooberChallenge;

    private static PersonalGoalsListUIManager GoalsList => ModelRoot.PersonalGoalsListUIManager;

    private static PersonalDailyGoalsStreakUIManager Streaks => ModelRoot.PersonalDailyGoalsStreakUIManager;

    public void ShowGoals() => Show(prizes: false);

    public void ShowPrizes() => Show(prizes: true);

    public void ClaimAll() =>
        ModelRoot
            .RewardsPassUIManager.Claim(ModelRoot.RewardsPassManager.Claimables)
            .DoNotAwait(Log<RewardsPassScreenViewModel>.Instance);

    public void ShowPurchase() => ModelRoot.DialogManager.SpawnDialogWithData<RewardsPassPurchaseDialogViewModel>();

    public void FlyKeys(Placement from)
    {
        Keys.DooberStartPosition = from;
        Keys.SetupParticleSystem();
        ModelRoot.SoundSystem.OnAudioEvent("tierUpDooberFly");
    }

    public void OpenDailyGoalsStreaksDialog()
    {
        PersonalGoalsTaxonomy.TrackInfoButtonClicked();
        ModelRoot.DialogManager.SpawnDialogWithData<DailyGoalsStreaksInfoDialogViewModel>();
    }

    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        NotifyEverything();
        UpdateLevels();
        UpdatePrizes();
        CelebrateStreak();
    }

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        NotifyPropertyChanged(nameof(ActivePersonalChallenges));
        UpdatePrizes();
    }

    public void OnEvent(GoalsClaimedEvent eventData) => NotifyPropertyChanged(nameof(ActivePersonalChallenges));

    public void OnEvent(PackagesUpdatedEvent eventData) => UpdateLevels();

    public override void WillClose()
    {
        GoalsList.MarkChallengeGoalsSeen([.. GoalsList.GetSections().Select(static section => section.Challenge)]);
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<GoalsClaimedEvent>(this);
        Events.Add<PackagesUpdatedEvent>(this);
        NotifyEverything();
        CelebrateStreak();
        ModelRoot.ChallengesManager.CheckAndUpdateExpiredChallenges(ChallengePollType.ShowPGLTab);
    }

    private void Show(bool prizes)
    {
        ShowsPrizes = prizes;
        NotifyPropertyChanged(nameof(ShowsPrizes));
        NotifyPropertyChanged(nameof(HasNoGoals));
        NotifyPropertyChanged(nameof(ScrollIndex));
        UpdatePrizes();
        // They say whether the next level is sold, and for how much.
        if (prizes)
            ModelRoot.EconomyManager.FetchPackages().DoNotAwait(Log<RewardsPassScreenViewModel>.Instance);
    }

    private void UpdateLevels()
    {
        foreach (var level in Object.Below<RewardsPassLevelCellContainerViewModel>())
            if (level.IsInitialized)
                level.Update();
    }

    private void UpdatePrizes()
    {
        foreach (var prize in Object.Below<RewardPassRewardViewModel>())
            prize.UpdateState();
        NotifyPropertyChanged(nameof(GoalsCount));
        NotifyPropertyChanged(nameof(HasGoalsToClaim));
        NotifyPropertyChanged(nameof(PrizesCount));
        NotifyPropertyChanged(nameof(HasPrizes));
        NotifyPropertyChanged(nameof(CanClaimAll));
        NotifyPropertyChanged(nameof(CanBuy));
    }

    /// <summary>Once a day. The first time it is explained, and each milestone has a page of its own.</summary>
    private void CelebrateStreak()
    {
        if (!Streaks.ShouldShowDailyStreakAnimation())
            return;
        Streaks.SetDailyStreaksAnimationSeen();
        ModelRoot.SoundSystem.OnAudioEvent("rewardsPassDailyStreak");
        if (Streaks.ShouldShowFtue)
            OpenDailyGoalsStreaksDialog();
        else if (Streaks.IsStreakFullyCompleted)
            ModelRoot.DialogManager.SpawnDialogWithData<DailyGoalsStreakMilestoneDialogViewModel>();
    }

    /// <summary>What can be claimed comes first, then what is open.</summary>
    private List<ChallengeGoalModel> InOrder(PersonalChallengeModel challenge)
    {
        var goals = challenge.Progress!;
        if (!_orders.TryGetValue(challenge.Id, out var order) || order.Length != goals.Count)
            _orders[challenge.Id] = order = [
                .. Enumerable
                    .Range(0, goals.Count)
                    .OrderBy(place =>
                        ModelRoot.PersonalGoalsListManager.IsClaimable(challenge, goals[place]) ? 0
                        : goals[place].IsGoalComplete() ? 2
                        : 1
                    ),
            ];
        return [.. order.Select(place => goals[place])];
    }
}
