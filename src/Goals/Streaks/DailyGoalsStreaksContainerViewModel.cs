namespace Lexaloo.Goals;

/// <summary>The days in a row on which the player has claimed a goal, up to the next milestone.</summary>
public sealed class DailyGoalsStreaksContainerViewModel : ViewModelBase, IEventSubscriber<ChallengesUpdatedEvent>
{
    public string StreakText => StreakTexts.Days(Streaks.CurrentStreak);

    public int Reward => Streaks.KeysRewarded;

    /// <summary>Of the milestone, from 0.</summary>
    public IEnumerable<int> Days => Enumerable.Range(0, Streaks.MilestoneLength);

    /// <summary>How many count already. This one waits until the player looks.</summary>
    public int FullDays =>
        Streaks.CurrentDisplayStreak
        - (Object.Above<RewardsPassScreenViewModel>() is { IsStreakToCelebrate: true } ? 1 : 0);

    public TooltipData TooltipState { get; private set; } = TooltipData.Hide;

    public string TooltipKey => StreakTexts.KeyOf(Streaks);

    public IReadOnlyDictionary<string, object?> TooltipReplacements => StreakTexts.ValuesOf(Streaks);

    private static PersonalDailyGoalsStreakUIManager Streaks => ModelRoot.PersonalDailyGoalsStreakUIManager;

    /// <summary>Says how it stands, and before that once what it is.</summary>
    public void ShowToolTip()
    {
        if (Streaks.ShouldShowFtue)
        {
            ModelRoot.DialogManager.SpawnDialogWithData<DailyGoalsStreaksInfoDialogViewModel>();
            return;
        }
        TooltipState = TooltipData.Show();
        NotifyPropertyChanged(nameof(TooltipState));
        PersonalDailyGoalsStreaksTaxonomy.TrackTooltipView(Streaks.TodayStatus);
    }

    public void ShowInfo()
    {
        PersonalDailyGoalsStreaksTaxonomy.TrackInfoButtonClick();
        ModelRoot.DialogManager.SpawnDialogWithData<DailyGoalsStreaksInfoDialogViewModel>();
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyEverything();

    protected override void HandleModelRootReady()
    {
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<RewardPassPlayDailyGoalStreaksAnimation>(NotifyEverything);
        Initialize();
        NotifyEverything();
    }
}
