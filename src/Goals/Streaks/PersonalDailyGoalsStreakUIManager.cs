using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>How the streak of daily goals stands, and what of it the player has seen.</summary>
public sealed class PersonalDailyGoalsStreakUIManager
    : InjectableBaseWithModel<PersonalDailyGoalsStreakUIManagerModel>,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<WarmLaunchedEvent>
{
    private readonly RemoteStorageFacade<RemoteStorageModel.UIPersonalDailyGoalsStreaks> _remote;
    private readonly PersonalGoalsListUIManager _goals;
    private readonly RewardsPassManager _pass;
    private readonly ExvoManager _experiments;
    private bool _isCounted;

    /// <summary>The day that is yet to join the streak; 0 when it has.</summary>
    private int _openDay;

    public PersonalDailyGoalsStreakUIManager(
        RemoteStorageManager remoteStorage,
        RewardsPassManager pass,
        PersonalGoalsListUIManager goals,
        ExvoManager experiments
    )
    {
        _remote = remoteStorage.Facade<RemoteStorageModel.UIPersonalDailyGoalsStreaks>();
        (_pass, _goals, _experiments) = (pass, goals, experiments);
        Init(pass, goals, experiments);
    }

    public bool IsEnabled => Optimization.IsOn("dg_streak_enabled") && _pass.IsEnabled && Streak is not null;

    /// <summary>It has ended when a whole day has passed without a goal.</summary>
    public int CurrentStreak =>
        Streak is { } streak && streak.LastStreakTimestamp >= Challenge!.StartedAtTimestamp - TimeUtils.DayInSeconds
            ? streak.CurrentStreak
            : 0;

    /// <summary>The keys for each milestone.</summary>
    public int KeysRewarded => Tuning?.KeysRewarded ?? 0;

    /// <summary>The days from one milestone to the next.</summary>
    public int MilestoneLength => Tuning?.MilestoneLength ?? 0;

    public PersonalDailyGoalsStreaksStatus TodayStatus =>
        Challenge is not { } day || Streak is not { } streak ? PersonalDailyGoalsStreaksStatus.InProgress
        : streak.LastStreakTimestamp > day.StartedAtTimestamp && streak.LastStreakTimestamp <= day.EndedAtTimestamp
            ? PersonalDailyGoalsStreaksStatus.Completed
        : day.TimeLeftSeconds < MinutesOfWarning * 60 ? PersonalDailyGoalsStreaksStatus.Expiring
        : PersonalDailyGoalsStreaksStatus.InProgress;

    /// <summary>Today has reached a milestone.</summary>
    public bool IsStreakFullyCompleted =>
        CurrentStreak > 0
        && DaysOfMilestone(CurrentStreak) == 0
        && TodayStatus == PersonalDailyGoalsStreaksStatus.Completed;

    /// <summary>The days of the current milestone that count already. A milestone stays full until the next day.</summary>
    public int CurrentDisplayStreak => IsStreakFullyCompleted ? MilestoneLength : DaysOfMilestone(CurrentStreak);

    public int DaysToNextMilestone => MilestoneLength - DaysOfMilestone(CurrentStreak);

    /// <summary>Only milestones have a dialog, and not each day.</summary>
    public bool StreamlinedStreaksFlowEnabled => Optimization.IsOn("rp_streaks_updated");

    public bool ShouldShowFtue => IsEnabled && !_remote.Model.HasSeenFTUE.Value;

    private PersonalDailyGoalChallengeModel? Challenge => _goals.ActiveDailyGoalChallenge;

    /// <summary>As it was told last: a day that begins in the open game may know only of an earlier one.</summary>
    private PersonalDailyGoalsStreaksData? Streak =>
        Challenge is null ? null : _goals.DailyGoalStreaks.MaxBy(static streak => streak.LastStreakTimestamp);

    private PersonalDailyGoalsStreaksTuning? Tuning => Streak?.Tuning;

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.DailyGoalStreaks);

    private int MinutesOfWarning =>
        Optimization?.GetJSONVariable<int[]>("dg_streak_expiry_notif_minutes")?.FirstOrDefault() ?? 0;

    /// <summary>Once on each day that counts.</summary>
    public bool ShouldShowDailyStreakAnimation() =>
        IsEnabled
        && TodayStatus == PersonalDailyGoalsStreaksStatus.Completed
        && Model.LastCelebratedDay != Challenge!.Id;

    public void SetDailyStreaksAnimationSeen() => Save(model => model.LastCelebratedDay = Challenge?.Id ?? 0);

    public void SetFtueSeen() => _remote.Model.HasSeenFTUE.Value = true;

    /// <summary>Each start is counted as soon as the streak is known.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        if (!IsEnabled)
            return;
        if (!_isCounted)
            PersonalDailyGoalsStreaksTaxonomy.TrackStreakLoaded();
        _isCounted = true;
        CountDay();
    }

    public void OnEvent(WarmLaunchedEvent eventData) => PersonalDailyGoalsStreaksTaxonomy.TrackStreakLoaded();

    protected override void InitializeAfterHydrate()
    {
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<WarmLaunchedEvent>(this);
    }

    protected override void DeInitializeBeforeModelReset() => (_isCounted, _openDay) = (false, 0);

    private void CountDay()
    {
        var isDone = TodayStatus == PersonalDailyGoalsStreaksStatus.Completed;
        if (isDone && _openDay == Challenge!.Id)
        {
            PersonalDailyGoalsStreaksTaxonomy.TrackClaimGoal();
            if (IsStreakFullyCompleted)
                PersonalDailyGoalsStreaksTaxonomy.TrackCompleteMilestone();
        }
        _openDay = isDone ? 0 : Challenge!.Id;
    }

    private int DaysOfMilestone(int days) => MilestoneLength > 0 ? days % MilestoneLength : 0;
}
