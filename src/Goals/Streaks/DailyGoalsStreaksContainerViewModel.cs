using System.Collections;

namespace Lexaloo.Goals;

/// <summary>The days in a row on which the player has claimed a goal, up to the next milestone.</summary>
public sealed class DailyGoalsStreaksContainerViewModel : ViewModelBase, IEventSubscriber<ChallengesUpdatedEvent>
{
    private const float SecondsBeforeJoining = 0.5f;

    private bool _isJoining;

    public string StreakText => StreakTexts.Days(Streaks.CurrentStreak);

    public int Reward => Streaks.KeysRewarded;

    /// <summary>Of the milestone, from 0.</summary>
    public IEnumerable<int> Days => Enumerable.Range(0, Streaks.MilestoneLength);

    /// <summary>How many count already. This one waits until the player looks.</summary>
    public int FullDays =>
        Streaks.CurrentDisplayStreak - (_isJoining || Season is { IsStreakToCelebrate: true } ? 1 : 0);

    public TooltipData TooltipState { get; private set; } = TooltipData.Hide;

    public string TooltipKey => StreakTexts.KeyOf(Streaks);

    public IReadOnlyDictionary<string, object?> TooltipReplacements => StreakTexts.ValuesOf(Streaks);

    private static PersonalDailyGoalsStreakUIManager Streaks => ModelRoot.PersonalDailyGoalsStreakUIManager;

    private RewardsPassScreenViewModel? Season => Object.Above<RewardsPassScreenViewModel>();

    /// <summary>Says how it stands, and before that once what it is. A milestone is celebrated in the season.</summary>
    public void ShowToolTip()
    {
        if (Streaks.ShouldShowFtue)
        {
            ShowInfo();
            return;
        }
        if (Streaks.IsStreakFullyCompleted && Streaks.ShouldShowDailyStreakAnimation())
        {
            ModelRoot.PersonalGoalsListUIManager.ShowPersonalGoals();
            return;
        }
        TooltipState = TooltipData.Show();
        NotifyPropertyChanged(nameof(TooltipState));
        PersonalDailyGoalsStreaksTaxonomy.TrackTooltipView(Streaks.TodayStatus);
    }

    public void ShowInfo()
    {
        TooltipState = TooltipData.Hide;
        NotifyPropertyChanged(nameof(TooltipState));
        PersonalDailyGoalsStreaksTaxonomy.TrackInfoButtonClick();
        ModelRoot.DialogManager.SpawnDialogWithData<DailyGoalsStreaksInfoDialogViewModel>();
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyEverything();

    /// <summary>Over the board and in a banner it comes because this day has just joined.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (Season is null)
            StartRoutine(Join());
    }

    protected override void HandleModelRootReady()
    {
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<RewardPassPlayDailyGoalStreaksAnimation>(NotifyEverything);
        Initialize();
        NotifyEverything();
    }

    private IEnumerator Join()
    {
        _isJoining = true;
        yield return Wait.Seconds(SecondsBeforeJoining);
        _isJoining = false;
        NotifyEverything();
        ModelRoot.SoundSystem.OnAudioEvent("rewardsPassDailyStreak");
    }
}
