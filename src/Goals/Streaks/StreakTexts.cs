namespace Lexaloo.Goals;

internal static class StreakTexts
{
    public static string Days(int count) =>
        LocMain.NamedText(
            "goal_streak_days",
            new() { ["count"] = count, ["object.Day"] = LocMain.Noun("object.Day", count) }
        );

    /// <summary>Says whether today counts already, and how far the keys are.</summary>
    public static string KeyOf(PersonalDailyGoalsStreakUIManager streaks) =>
        streaks.IsStreakFullyCompleted ? "personal_daily_goals_steaks_milestone_body_complete"
        : streaks.TodayStatus == PersonalDailyGoalsStreaksStatus.Completed
            ? "personal_daily_goals_streaks_tooltip_body_completed_tokenized"
        : "personal_daily_goals_streaks_tooltip_body_inProgress";

    public static Dictionary<string, object?> ValuesOf(PersonalDailyGoalsStreakUIManager streaks) =>
        new()
        {
            ["days"] = Days(streaks.CurrentStreak),
            ["next"] = Days(streaks.CurrentStreak + 1),
            ["remainingDays"] = Days(streaks.DaysToNextMilestone),
            ["count"] = streaks.KeysRewarded,
        };
}
