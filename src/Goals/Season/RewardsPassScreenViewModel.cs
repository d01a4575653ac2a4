using System.Collections;

namespace Lexaloo.Goals;

/// <summary>The season, with the goals whose keys open its levels.</summary>
public sealed partial class RewardsPassScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<GoalsClaimedEvent>
{
    private const float SecondsBeforeScroll = 0.4f;

    // Keys have arrived by then, and the player has seen the season's bar grow.
    private const float SecondsOfKeys = 2.2f;

    private static readonly (int, int) Nowhere = (-1, -1);

    private PersonalChallengeGoalDefinition? _wantedGoal;

    /// <summary>A new season's greeting lies above. The streak has its turn when the player comes back.</summary>
    private bool _isGreeting;

    /// <summary>Goals keep their places while somebody looks at them.</summary>
    private readonly Dictionary<int, int[]> _orders = [];

    /// <summary>So do challenges: those that were done when they came into the list stand at its end.</summary>
    private readonly Dictionary<int, bool> _wereDone = [];

    private Routine? _scroll;
    private bool _hasShownGoals;

    /// <summary>They fly to the season's bar.</summary>
    [Set, RequireField]
    public DooberingParticleSystem Keys { get; set; } = null!;

    [Set, RequireField]
    public RewardsPassTrackViewModel Track { get; set; } = null!;

    [Set, RequireField]
    public RewardsPassHeaderAnimator Header { get; set; } = null!;

    public LocKey Title => ModelRoot.RewardsPassManager.Theme.NameKey;

    public AssetRef<object>? Scenery => ModelRoot.RewardsPassManager.Theme.GetPicture("header_bg");

    public AssetRef<object>? SceneryInFront => ModelRoot.RewardsPassManager.Theme.GetPicture("header_front");

    public bool IsLastLevel => Season?.LevelTarget == 0;

    public bool HasNextLevel => !IsLastLevel;

    public int LevelProgress => Season?.ShownProgress ?? 0;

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
                    : InOrder(section.Challenge),
                section.Key == PersonalGoalsSection.DailyGoals && Streaks.IsEnabled
            ))
            .OrderBy(section => WasDone(section.Challenge));

    /// <summary>The section and the place of a goal that the list shall go to now.</summary>
    public (int Section, int Item) GoalToScroll { get; private set; } = Nowhere;

    /// <summary>At which the list points since the player has claimed another.</summary>
    public PersonalChallengeGoalDefinition? NextGoal { get; private set; }

    /// <summary>The prizes, in place of the goals.</summary>
    public bool ShowsPrizes { get; private set; }

    public int GoalsCount => GoalsList.ClaimableGoalsCount;

    public bool HasGoalsToClaim => GoalsCount > 0;

    public int PrizesCount => ModelRoot.RewardsPassManager.Claimables.Count;

    public bool HasPrizes => PrizesCount > 0;

    public bool HasNoGoals => !ShowsPrizes && !ActivePersonalChallenges.Any();

    /// <summary>The player is about to see that this day counts for his streak.</summary>
    public bool IsStreakToCelebrate => !_isGreeting && Streaks.ShouldShowDailyStreakAnimation();

    private static RewardsPassDooberChallengeModel? Season => ModelRoot.RewardsPassManager.ShownSeason;

    private static PersonalGoalsListUIManager GoalsList => ModelRoot.PersonalGoalsListUIManager;

    private static FirstSeasonUIManager FirstSeason => ModelRoot.FirstSeasonUIManager;

    private static PersonalDailyGoalsStreakUIManager Streaks => ModelRoot.PersonalDailyGoalsStreakUIManager;

    public void ShowGoals()
    {
        ModelRoot.RewardsPassUIManager.RememberGoals();
        // The board needn't point at them today.
        GoalsList.MarkPersonalGoalsListGameboardInteraction();
        Choose(prizes: false);
    }

    public void ShowPrizes() => Choose(prizes: true);

    /// <param name="goal">To which the list goes; else it is the first that can be claimed.</param>
    public void ShowGoalsFrom(PersonalChallengeGoalDefinition? goal)
    {
        _wantedGoal = goal;
        Show(prizes: false);
    }

    /// <param name="level">Where the way begins to show, from 0; else it is where something waits.</param>
    public void ShowPrizesFrom(int? level) => Show(prizes: true, level);

    public void ShowInfo()
    {
        PersonalGoalsTaxonomy.TrackInfoButtonClicked();
        ModelRoot.RewardsPassUIManager.ShowInfoDialog(ModelRoot.SeasonNewsUIManager.OffersGold);
    }

    public void FlyKeys(Placement from)
    {
        Header.ShowAll();
        Keys.DooberStartPosition = from;
        Keys.SetupParticleSystem();
        ModelRoot.SoundSystem.OnAudioEvent("tierUpDooberFly");
    }

    /// <param name="claimed">In which the player has just claimed a goal.</param>
    public void PointToNextGoal(ChallengeModel claimed)
    {
        if (FirstSeason.ShouldShowSeasonPassIntroFtue)
        {
            StartRoutine(PointToPrizes());
            return;
        }
        NextGoal = GoalsList.GetNextGoal(claimed);
        if (NextGoal is not { } next)
            return;
        GameEventBus.Instance.Dispatch(new HighlightGoalEvent(next.Challenge.Id, next.Goal.Index));
        _wantedGoal = next;
        ScrollSoon(SecondsOfKeys);
    }

    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        NotifyEverything();
        CelebrateStreak();
    }

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        NotifyPropertyChanged(nameof(ActivePersonalChallenges));
        NotifyBadges();
    }

    public void OnEvent(GoalsClaimedEvent eventData) => NotifyPropertyChanged(nameof(ActivePersonalChallenges));

    public override void WillClose()
    {
        RewardsPassTaxonomy.TrackExitScreen(ShowsPrizes);
        if (_hasShownGoals)
            GoalsList.MarkChallengeGoalsSeen([.. GoalsList.GetSections().Select(static section => section.Challenge)]);
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<GoalsClaimedEvent>(this);
        _isGreeting = ModelRoot.SeasonNewsUIManager.IsGreetingDue;
        var wanted = ModelRoot.NavigationManager.CurrentRoute.Value?.Parameters as RewardsPassNavigationRouteParameters;
        _wantedGoal = wanted?.ScrollToGoal;
        ShowsPrizes = wanted?.ShowsPrizes == true;
        _hasShownGoals = !ShowsPrizes;
        NotifyEverything();
        if (ShowsPrizes)
            Show(prizes: true, wanted?.ScrollToLevel);
        else
            ScrollSoon(SecondsBeforeScroll);
        StartRoutine(CelebrateStreakSoon());
        ModelRoot.ChallengesManager.CheckAndUpdateExpiredChallenges(ChallengePollType.ShowPGLTab);
    }

    private void Choose(bool prizes)
    {
        RewardsPassTaxonomy.TrackTabSelected(prizes);
        Show(prizes);
    }

    private void Show(bool prizes, int? level = null)
    {
        ShowsPrizes = prizes;
        NotifyPropertyChanged(nameof(ShowsPrizes));
        NotifyPropertyChanged(nameof(HasNoGoals));
        Header.Follow();
        if (prizes)
        {
            SetPrizesHint(TooltipData.Hide);
            Track.Show(level);
            return;
        }
        _hasShownGoals = true;
        SetGoalsHint(TooltipData.Hide);
        ScrollSoon(SecondsBeforeScroll);
        StartRoutine(CelebrateStreakSoon());
    }

    /// <summary>What was planned before doesn't come any more.</summary>
    private void ScrollSoon(float delay)
    {
        StopRoutine(_scroll);
        _scroll = StartRoutine(ScrollToGoal(delay));
    }

    /// <summary>Unless the player has moved the list meanwhile.</summary>
    private IEnumerator ScrollToGoal(float delay)
    {
        var place = Header.GoalsList.Offset;
        yield return Wait.Seconds(delay);
        if (Header.GoalsList.Offset == place)
            ScrollToGoal();
        _wantedGoal = null;
        if (FirstSeason.ShouldShowSeasonPassIntroFtue)
            yield return PointToNextStep();
    }

    /// <summary>Goes to the one that his club has brought, that was asked for, or that can be claimed.</summary>
    private void ScrollToGoal()
    {
        _wantedGoal = GoalsList.GetNewClubGoal() ?? _wantedGoal;
        GoalToScroll = (
            from section in ActivePersonalChallenges.Index()
            from item in Enumerable.Range(0, section.Item.Count())
            where
                section.Item.GetItemAtIndex(item) is ChallengeGoalModel goal
                && (
                    _wantedGoal?.IsSameAs(new(section.Item.Challenge, goal))
                    ?? ModelRoot.PersonalGoalsListManager.IsClaimable(section.Item.Challenge, goal)
                )
            select (section.Index, item)
        )
            .DefaultIfEmpty(Nowhere)
            .First();
        NotifyPropertyChanged(nameof(GoalToScroll));
        GoalToScroll = Nowhere;
    }

    private void NotifyBadges()
    {
        NotifyPropertyChanged(nameof(GoalsCount));
        NotifyPropertyChanged(nameof(HasGoalsToClaim));
        NotifyPropertyChanged(nameof(PrizesCount));
        NotifyPropertyChanged(nameof(HasPrizes));
    }

    /// <summary>The list is there by then.</summary>
    private IEnumerator CelebrateStreakSoon()
    {
        yield return Wait.Seconds(SecondsBeforeScroll);
        CelebrateStreak();
    }

    /// <summary>Once a day. The first time it is explained, and each milestone has a page of its own.</summary>
    private void CelebrateStreak()
    {
        var hasPage =
            Streaks.ShouldShowFtue || Streaks.IsStreakFullyCompleted || !Streaks.StreamlinedStreaksFlowEnabled;
        // Other days are only seen to join it among the goals.
        if (!IsStreakToCelebrate || ShowsPrizes && !hasPage)
            return;
        Streaks.SetDailyStreaksAnimationSeen();
        GameEventBus.Instance.Dispatch(RewardPassPlayDailyGoalStreaksAnimation.Instance);
        ModelRoot.SoundSystem.OnAudioEvent("rewardsPassDailyStreak");
        if (Streaks.ShouldShowFtue)
            ModelRoot.DialogManager.SpawnDialogWithData<DailyGoalsStreaksInfoDialogViewModel>(true);
        else if (hasPage)
            ModelRoot.DialogManager.SpawnDialogWithData<DailyGoalsStreakMilestoneDialogViewModel>();
    }

    private bool WasDone(PersonalChallengeModel challenge) =>
        _wereDone.TryGetValue(challenge.Id, out var wasDone)
            ? wasDone
            : _wereDone[challenge.Id] = GoalsList.IsCompleteAndClaimed(challenge);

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
