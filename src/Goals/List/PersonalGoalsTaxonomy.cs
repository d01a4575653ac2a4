namespace Lexaloo.Goals;

/// <summary>What is counted of the goals of the day and the week.</summary>
public static class PersonalGoalsTaxonomy
{
    private const string Flows = "flows";
    private const string GoalList = "goal_list";
    private const string InlineGoals = "inline_goals";

    /// <param name="location">Where the player has claimed it.</param>
    public static void TrackClaimClicked(PersonalChallengeModel challenge, ChallengeGoalModel goal, string location) =>
        Counters.Count(
            Flows,
            GoalList,
            location,
            "claimed",
            $"{Season?.LevelProgress}",
            NameOf(challenge, goal),
            KeysOf(goal),
            $"{challenge.Id}"
        );

    public static void TrackGoalComplete(PersonalChallengeModel challenge, ChallengeGoalModel goal)
    {
        Counters.Count(
            GoalList,
            "completed",
            NameOf(challenge, goal),
            family: $"{Season?.LevelProgress}",
            genus: $"{goal.Index}",
            value: KeysOf(goal),
            attribute: $"{challenge.Id}"
        );
        ModelRoot.Instance?.Find<InstallTrackerManager>()?.DailyGoalCompleted();
    }

    public static void TrackInlineViewed(PersonalChallengeModel challenge, ChallengeGoalModel goal) =>
        Counters.Count(InlineGoals, "viewed", NameOf(challenge, goal), genus: $"{goal.Index}");

    public static void TrackInlineCtaClicked(PersonalChallengeModel challenge, ChallengeGoalModel goal) =>
        Counters.Count(InlineGoals, GoalList, NameOf(challenge, goal), "clicked", genus: $"{goal.Index}");

    public static void TrackInfoButtonClicked() => Counters.Count(Flows, GoalList, "info", "clicked");

    /// <param name="type">As "new_goals".</param>
    public static void TrackNotificationScheduled(string type) =>
        Counters.Count(Flows, "notification", "scheduled", family: type);

    /// <inheritdoc cref="TrackNotificationScheduled"/>
    public static void TrackNotificationClicked(string type) =>
        Counters.Count(Flows, "notification", "clicked", family: type);

    private static RewardsPassDooberChallengeModel? Season =>
        ModelRoot.Instance?.RewardsPassManager.CurrentRewardsPassDooberChallenge;

    private static int KeysOf(ChallengeGoalModel goal) => goal.Rewards?.PersonalPoints ?? 0;

    /// <summary>As "Daily&amp;Points".</summary>
    private static string NameOf(PersonalChallengeModel challenge, ChallengeGoalModel goal) =>
        $"{challenge.Type switch
        {
            ChallengeType.PersonalDailyGoal => "Daily",
            ChallengeType.PersonalPremiumDailyGoal => "PremiumDaily",
            ChallengeType.PersonalSoloChallenge => "Solo",
            ChallengeType.PersonalWeeklyChallenge => "Weekly",
            ChallengeType.PersonalExtendedWeeklyChallenge => "ExtendedChainWeekly",
            ChallengeType.PersonalWeekendChallenge => "Weekend",
            ChallengeType.PersonalSeasonalChallenge => "Season",
            _ => "Unknown",
        }}&{goal.Type}";
}
