namespace Lexaloo.Goals;

/// <summary>The days in a row on which the player has claimed a goal, up to the next milestone.</summary>
public sealed class DailyGoalsStreaksContainerViewModel : ViewModelBase, IEventSubscriber<ChallengesUpdatedEvent>
{
    public string StreakText => StreakTexts.Days(Streaks.CurrentStreak);

    public int Reward => Streaks.KeysRewarded;

    /// <summary>Whether each day of the milestone counts already.</summary>
    public IEnumerable<bool> Days =>
        Enumerable.Range(0, Streaks.MilestoneLength).Select(static day => day < Streaks.CurrentDisplayStreak);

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
        Initialize();
        NotifyEverything();
    }
}
