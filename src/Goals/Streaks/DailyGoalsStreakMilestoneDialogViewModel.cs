namespace Lexaloo.Goals;

/// <summary>Seven days in a row, or where each day is told of, some of them.</summary>
public sealed class DailyGoalsStreakMilestoneDialogViewModel : DialogViewModelBase
{
    public string Title =>
        LocMain.NamedText(
            "personal_daily_goals_steaks_milestone_title",
            new() { ["days"] = StreakTexts.Days(Streaks.CurrentStreak) }
        );

    public int Reward => Streaks.KeysRewarded;

    /// <summary>Only then there are keys.</summary>
    public bool IsMilestone => Streaks.IsStreakFullyCompleted;

    public string Body => LocMain.NamedText(StreakTexts.KeyOf(Streaks), StreakTexts.ValuesOf(Streaks));

    private static PersonalDailyGoalsStreakUIManager Streaks => ModelRoot.PersonalDailyGoalsStreakUIManager;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        PersonalDailyGoalsStreaksTaxonomy.TrackDialogView("milestone_overlay", isAuto: true);
    }
}
