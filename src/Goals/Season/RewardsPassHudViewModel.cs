using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>The season above the games, with what matters most in it now. A tap leads there.</summary>
public sealed class RewardsPassHudViewModel
    : ViewModelBase,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<GoalsClaimedEvent>
{
    private RewardsPassRewardModel? _best;
    private int _claimableGoals;

    public RewardsPassHudAlertState State { get; private set; }

    public LocKey Title => LocMain.Key($"season_hud_{NameOfState}");

    public string SeasonName => Pass.Theme.Name;

    public int DisplayLevel => Season?.DisplayedLevel ?? 1;

    public int StreakDays => Streaks.CurrentStreak;

    public float ProgressPercent => Season?.ProgressPercent ?? 0;

    /// <summary>Until the streak ends, else until the season does.</summary>
    public long TimeLeft =>
        State == RewardsPassHudAlertState.DailyGoalStreakExpiring
            ? GoalsList.ActiveDailyGoalChallenge?.TimeLeftSeconds ?? 0
            : Pass.TimeLeftInCurrentSeason;

    public bool IsTimeShort =>
        State == RewardsPassHudAlertState.DailyGoalStreakExpiring || TimeLeft < 3 * TimeUtils.DayInSeconds;

    public int BadgeCount { get; private set; }

    public bool HasBadge => BadgeCount > 0;

    public AssetRef<object>? Sign =>
        State switch
        {
            RewardsPassHudAlertState.ClaimRewards => _best?.Icon,
            RewardsPassHudAlertState.ClaimGoals => AssetRef.Of("stickers/key"),
            RewardsPassHudAlertState.DailyGoalStreakExpiring or RewardsPassHudAlertState.DailyGoalStreakMaintain =>
                AssetRef.Of("stickers/fire"),
            _ => Pass.Theme.GetPicture("icon"),
        };

    private string NameOfState =>
        State switch
        {
            RewardsPassHudAlertState.ClaimGoals => "claim_goals",
            RewardsPassHudAlertState.ClaimRewards => "claim_rewards",
            RewardsPassHudAlertState.DailyGoalStreakExpiring => "daily_streak_expiring",
            RewardsPassHudAlertState.DailyGoalStreakMaintain => "daily_streak_maintain",
            RewardsPassHudAlertState.NewGoals => "new_goals",
            _ => "default",
        };

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    private static PersonalGoalsListUIManager GoalsList => ModelRoot.PersonalGoalsListUIManager;

    private static PersonalDailyGoalsStreakUIManager Streaks => ModelRoot.PersonalDailyGoalsStreakUIManager;

    private static RewardsPassDooberChallengeModel? Season => Pass.CurrentRewardsPassDooberChallenge;

    public void OnPress()
    {
        RewardsPassTaxonomy.TrackGamesListHudClicked(NameOfState);
        if (State == RewardsPassHudAlertState.ClaimRewards)
            ModelRoot.RewardsPassUIManager.ShowPrizes();
        else
            GoalsList.ShowPersonalGoals();
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => Update();

    public void OnEvent(InventoryUpdatedEvent eventData) => Update();

    public void OnEvent(GoalsClaimedEvent eventData) => Update();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<GoalsClaimedEvent>(this);
        Update();
        RewardsPassTaxonomy.TrackHudCellView(NameOfState);
    }

    /// <summary>A streak may have come near its end meanwhile.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (IsInitialized)
            Update();
    }

    private void Update()
    {
        (_best, _claimableGoals) = (Pass.BestUnclaimedReward, GoalsList.ClaimableGoalsCount);
        BadgeCount = _claimableGoals + Pass.Claimables.Count;
        State = FindState();
        NotifyEverything();
    }

    private RewardsPassHudAlertState FindState() =>
        Streaks is { IsEnabled: true, CurrentStreak: > 0, TodayStatus: PersonalDailyGoalsStreaksStatus.Expiring }
            ? RewardsPassHudAlertState.DailyGoalStreakExpiring
        : _best is not null ? RewardsPassHudAlertState.ClaimRewards
        : _claimableGoals > 0 ? RewardsPassHudAlertState.ClaimGoals
        : !GoalsList.HasNewChallenges ? RewardsPassHudAlertState.Default
        : Streaks is { IsEnabled: true, CurrentStreak: > 0 } ? RewardsPassHudAlertState.DailyGoalStreakMaintain
        : RewardsPassHudAlertState.NewGoals;
}
