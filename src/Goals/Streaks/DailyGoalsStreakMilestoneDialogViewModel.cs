namespace Lexaloo.Goals;

/// <summary>Seven days in a row.</summary>
public sealed class DailyGoalsStreakMilestoneDialogViewModel : DialogViewModelBase
{
    public string Title =>
        LocMain.NamedText(
            "personal_daily_goals_steaks_milestone_title",
            new() { ["currentDisplayStreak"] = Streaks.CurrentStreak }
        );

    public int Reward => Streaks.KeysRewarded;

    private static PersonalDailyGoalsStreakUIManager Streaks => ModelRoot.PersonalDailyGoalsStreakUIManager;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        PersonalDailyGoalsStreaksTaxonomy.TrackCompleteMilestone();
        PersonalDailyGoalsStreaksTaxonomy.TrackDialogView("milestone_overlay", isAuto: true);
    }
}
