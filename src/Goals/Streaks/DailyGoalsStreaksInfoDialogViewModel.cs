namespace Lexaloo.Goals;

/// <summary>Explains the streak, with the player's own days. It is told when nobody has asked for that.</summary>
public sealed class DailyGoalsStreaksInfoDialogViewModel : DialogViewModelBase
{
    public string Title =>
        HasStreak
            ? StreakTexts.Days(Streaks.CurrentStreak)
            : LocMain.Text("personal_daily_goals_streaks_ftue_subtitle_0");

    /// <summary>How it stands today.</summary>
    public string Subtitle => LocMain.NamedText(StreakTexts.KeyOf(Streaks), StreakTexts.ValuesOf(Streaks));

    public bool HasStreak => Streaks.CurrentStreak > 0;

    public string Content =>
        LocMain.NamedText(
            "tokenized_personal_daily_goals_streaks_ftue_body",
            new() { ["goal"] = Streaks.MilestoneLength, ["count"] = Streaks.KeysRewarded }
        );

    private static PersonalDailyGoalsStreakUIManager Streaks => ModelRoot.PersonalDailyGoalsStreakUIManager;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        PersonalDailyGoalsStreaksTaxonomy.TrackDialogView("info_dialog", isAuto: data is [true, ..]);
        Streaks.SetFtueSeen();
    }
}
