namespace Lexaloo.Goals;

/// <summary>The days in a row on which the player has claimed a goal, up to the next milestone.</summary>
public sealed class DailyGoalsStreaksContainerViewModel : ViewModelBase, IEventSubscriber<ChallengesUpdatedEvent>
{
    public string StreakText => StreakTexts.Days(Streaks.CurrentStreak);

    public int Reward => Streaks.KeysRewarded;

    /// <summary>Whether each day of the milestone counts already.</summary>
    public IEnumerable<bool> Days =>
        Enumerable.Range(0, Streaks.MilestoneLength).Select(static day => day < Streaks.CurrentDisplayStreak);

    private static PersonalDailyGoalsStreakUIManager Streaks => ModelRoot.PersonalDailyGoalsStreakUIManager;

    public void ShowInfo() => ModelRoot.DialogManager.SpawnDialogWithData<DailyGoalsStreaksInfoDialogViewModel>();

    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyEverything();

    protected override void HandleModelRootReady()
    {
        Events.Add<ChallengesUpdatedEvent>(this);
        Initialize();
        NotifyEverything();
    }
}
