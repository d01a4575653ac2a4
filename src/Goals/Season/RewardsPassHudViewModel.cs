using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>A card that says what matters most in the season now. A tap leads there.</summary>
public sealed class RewardsPassHudViewModel : ViewModelBase, IEventSubscriber<RewardsPassNuxFtueStarts>
{
    private RewardsPassHudAlert _alert = new(RewardsPassHudAlertState.Default, Prize: null, Count: 0);

    /// <summary>Keys to collect are counted among the prizes.</summary>
    public LocKey Title =>
        LocMain.Key(
            _alert.State switch
            {
                RewardsPassHudAlertState.ClaimRewards when _alert.Count > 1 => "season_hud_claim_several",
                // The day counts once its keys are claimed.
                RewardsPassHudAlertState.DailyGoalStreakExpiring when GoalsList.IsGoalOfTodayClaimable =>
                    "season_hud_daily_streak_claim",
                _ => $"season_hud_{_alert.Name}",
            }
        );

    /// <summary>Why there is no season yet.</summary>
    public LocKey Body => LocMain.Key($"season_hud_{_alert.Name}_body");

    public string SeasonName => Pass.Theme.Name;

    public int DisplayLevel => Season?.DisplayedLevel ?? 1;

    public string StreakDays => StreakTexts.Days(ModelRoot.PersonalDailyGoalsStreakUIManager.CurrentStreak);

    public float ProgressPercent => Season?.ProgressPercent ?? 0;

    /// <summary>Until the streak ends, else until the season does.</summary>
    public long TimeLeft =>
        _alert.State == RewardsPassHudAlertState.DailyGoalStreakExpiring
            ? GoalsList.ActiveDailyGoalChallenge?.TimeLeftSeconds ?? 0
            : Pass.TimeLeftInCurrentSeason;

    public bool IsTimeShort =>
        _alert.State == RewardsPassHudAlertState.DailyGoalStreakExpiring || TimeLeft < 3 * TimeUtils.DayInSeconds;

    /// <summary>It has begun in these days. Whoever may lose his streak reads in any season how long he has.</summary>
    public bool IsSeasonStarting =>
        _alert.State != RewardsPassHudAlertState.DailyGoalStreakExpiring
        && Season?.TimeSinceStartSeconds < 3 * TimeUtils.DayInSeconds;

    public int BadgeCount => _alert.Count;

    public bool HasBadge => BadgeCount > 0;

    public AssetRef<object>? Sign =>
        _alert.State switch
        {
            RewardsPassHudAlertState.ClaimRewards => _alert.Prize?.Icon,
            RewardsPassHudAlertState.ClaimGoals => AssetRef.Of("stickers/key"),
            RewardsPassHudAlertState.DailyGoalStreakExpiring or RewardsPassHudAlertState.DailyGoalStreakMaintain =>
                AssetRef.Of("stickers/fire"),
            _ => Pass.Theme.GetPicture("icon"),
        };

    /// <summary>Leads a new player in.</summary>
    public TooltipData ShowFtueTooltip { get; private set; } = TooltipData.Hide;

    private static RewardsPassManager Pass => ModelRoot.RewardsPassManager;

    private static PersonalGoalsListUIManager GoalsList => ModelRoot.PersonalGoalsListUIManager;

    private static RewardsPassDooberChallengeModel? Season => Pass.CurrentRewardsPassDooberChallenge;

    public void Show(RewardsPassHudAlert alert)
    {
        _alert = alert;
        NotifyEverything();
    }

    public void OnPress()
    {
        RewardsPassTaxonomy.TrackGamesListHudClicked(_alert.Name);
        OpenSeason().DoNotAwait(Log<RewardsPassHudViewModel>.Instance);
    }

    /// <summary>There is nothing to open yet; between two seasons a dialog says what comes.</summary>
    public void OnLockedHUDPress()
    {
        RewardsPassTaxonomy.TrackGamesListHudClicked(_alert.Name);
        if (_alert.State == RewardsPassHudAlertState.ComingSoon)
            ModelRoot.Get<SeasonNewsUIManager>().ShowComingSoonDialog();
    }

    public void OnEvent(RewardsPassNuxFtueStarts eventData)
    {
        eventData.IsShown = eventData.TriggerFtueFlow && Object.IsActive;
        ShowFtueTooltip = eventData.IsShown ? TooltipData.Show() : TooltipData.Hide;
        NotifyPropertyChanged(nameof(ShowFtueTooltip));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _alert = data.OfType<RewardsPassHudAlert>().FirstOrDefault() ?? _alert;
        Events.Add<RewardsPassNuxFtueStarts>(this);
    }

    private async Task OpenSeason()
    {
        await ModelRoot.FirstSeasonUIManager.ShowRewardsPassNuxEntryFTUE();
        if (_alert.State == RewardsPassHudAlertState.ClaimRewards)
            ModelRoot.RewardsPassUIManager.ShowPrizes();
        else
            GoalsList.ShowPersonalGoals();
    }
}
