using System.Globalization;

namespace Lexaloo.Goals;

/// <summary>What is counted of the days in a row on which the player has claimed a goal.</summary>
public static class PersonalDailyGoalsStreaksTaxonomy
{
    private const int Unknown = -1;

    private static PersonalDailyGoalsStreakUIManager? Streaks =>
        ModelRoot.Instance?.Find<PersonalDailyGoalsStreakUIManager>();

    public static void TrackStreakLoaded() => Count("load_streak");

    public static void TrackGoalComplete() => Count("complete_goal");

    public static void TrackClaimGoal() => Count("claim_goal");

    public static void TrackCompleteMilestone() => Count("complete_milestone");

    public static void TrackInfoButtonClick() => Count("click", "info_dialog");

    /// <param name="dialog">As "milestone_overlay".</param>
    /// <param name="isAuto">The player hasn't asked for it.</param>
    public static void TrackDialogView(string dialog, bool isAuto) => Count(isAuto ? "view_auto" : "view", dialog);

    public static void TrackTooltipView(PersonalDailyGoalsStreaksStatus today) =>
        TrackDialogView(
            today switch
            {
                PersonalDailyGoalsStreaksStatus.Completed => "tooltip_attained",
                PersonalDailyGoalsStreaksStatus.Expiring => "tooltip_expiring",
                _ => "tooltip_in_progress",
            },
            isAuto: false
        );

    private static void Count(string clazz, string? phylum = null)
    {
        if (Streaks is not { IsEnabled: true } streaks)
            return;
        var milestone = streaks.MilestoneLength > 0 ? streaks.CurrentStreak / streaks.MilestoneLength : Unknown;
        Counters.Count(
            "flows",
            "daily_goal_streak",
            phylum,
            clazz,
            Text(milestone),
            Text(streaks.CurrentStreak),
            streaks.KeysRewarded,
            Text(streaks.CurrentStreak + streaks.DaysToNextMilestone)
        );
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
