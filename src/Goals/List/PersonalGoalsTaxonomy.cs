/*
 * Turns what the player does with his goals into calls to Counters.Count. The public methods
 * choose the words; NameOf, KeysOf and Season supply what depends on the goal, its challenge and
 * the season. Nothing is stored here: the season is read anew at each call, so a caller decides by
 * its order of calls whether the figures are those before or after a claim. TrackGoalComplete also
 * tells another manager.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Lexaloo.Goals;

/// <summary>What is counted of the goals of the day and the week.</summary>
public static class PersonalGoalsTaxonomy
{
    /// <summary>
    /// Shared by the methods below so that their counts fall under the same words; another spelling
    /// would begin a separate count.
    /// </summary>
    private const string Flows = "flows";
    private const string GoalList = "goal_list";
    private const string InlineGoals = "inline_goals";
    private const string BoardList = "gameboard_hud";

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

    /// <summary>A goal that isn't reached has led the player to where he can go for it.</summary>
    public static void TrackGoalClicked(
        PersonalChallengeModel challenge,
        ChallengeGoalModel goal,
        DeepLinkParameters destination
    ) =>
        Counters.Count(
            Flows,
            GoalList,
            NameOf(challenge, goal),
            "deeplink_clicked",
            JsonConvert.SerializeObject(destination),
            $"{goal.Index}",
            KeysOf(goal),
            $"{goal.GoalValue}"
        );

    /// <summary>For goals that not everybody has.</summary>
    public static void TrackGoalCellClicked(PersonalChallengeModel challenge, ChallengeGoalModel goal, bool isLocked) =>
        CountCell(challenge, goal, "clicked", isLocked ? "locked" : "unlocked");

    /// <summary>The player has been offered the pass for a goal that it opens.</summary>
    /// <param name="result">The purchase was "successful", has "failed", or was "cancelled".</param>
    public static void TrackPremiumGoalPurchaseFlowResult(
        PersonalChallengeModel challenge,
        ChallengeGoalModel goal,
        string result
    ) => CountCell(challenge, goal, "clicked", $"purchase_{result}");

    /// <param name="wasMystery">Nobody could read it before.</param>
    public static void TrackPremiumGoalRevealed(
        PersonalChallengeModel challenge,
        ChallengeGoalModel goal,
        bool wasMystery
    ) => CountCell(challenge, goal, "revealed", wasMystery ? "premium_goal_indirect" : "premium_goal_direct");

    /// <param name="progress">Of the goal that is nearest, up to 1.</param>
    public static void TrackGameboardButtonClicked(bool areAllComplete, bool isOneComplete, float progress) =>
        Counters.Count(
            Flows,
            "gameboard",
            GoalList,
            "clicked",
            areAllComplete ? "all_goals_complete"
                : isOneComplete ? "goal_complete"
                : string.Create(CultureInfo.InvariantCulture, $"{progress * 100}")
        );

    /// <summary>
    /// Joins the prefix and the name in one argument, as "goclaim_Daily&amp;Points". The season's
    /// progress and target go in the same places as in TrackClaimButtonClickedFromInline, so claims
    /// on the board and in the banner can be compared.
    /// </summary>
    public static void TrackGameboardClaimButtonClicked(PersonalChallengeModel challenge, ChallengeGoalModel goal) =>
        Counters.Count(
            Flows,
            "gameboard",
            $"goclaim_{NameOf(challenge, goal)}",
            "clicked",
            $"{Season?.LevelProgress}",
            $"{goal.Index}",
            KeysOf(goal),
            $"{Season?.LevelTarget}"
        );

    /// <summary>
    /// The banner calls it right after TrackClaimClicked with "inline", so one claim there is
    /// counted under both "flows" and "inline_goals". Adding the two up would count it double.
    /// </summary>
    public static void TrackClaimButtonClickedFromInline(PersonalChallengeModel challenge, ChallengeGoalModel goal) =>
        Counters.Count(
            InlineGoals,
            "claim",
            NameOf(challenge, goal),
            "clicked",
            $"{Season?.LevelProgress}",
            $"{goal.Index}",
            KeysOf(goal),
            $"{Season?.LevelTarget}"
        );

    /// <summary>A prize of the season waits, and the goals on the board say so.</summary>
    public static void TrackRewardAvailableViewInGbGoallist() => CountPrize("viewed");

    /// <inheritdoc cref="TrackRewardAvailableViewInGbGoallist"/>
    public static void TrackRewardAvailableClaimClick() => CountPrize("claimed");

    public static void TrackRewardsPassButtonClick() => Counters.Count(GoalList, "clicked", BoardList, "season_pass");

    /// <summary>
    /// Doesn't look whether the goal is complete or has been counted before: a second call for the
    /// same goal counts it again.
    /// </summary>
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
        // Without a model root or a tracker this does nothing; the count above has been made all
        // the same.
        ModelRoot.Instance?.Find<InstallTrackerManager>()?.DailyGoalCompleted();
    }

    /// <summary>
    /// Passes no family, so the index has to be named to land in the genus.
    /// </summary>
    public static void TrackInlineViewed(PersonalChallengeModel challenge, ChallengeGoalModel goal) =>
        Counters.Count(InlineGoals, "viewed", NameOf(challenge, goal), genus: $"{goal.Index}");

    /// <summary>
    /// Counts the press, not its outcome: the banner calls it before it tries to claim, and also
    /// for a goal that isn't reached yet.
    /// </summary>
    public static void TrackInlineCtaClicked(PersonalChallengeModel challenge, ChallengeGoalModel goal) =>
        Counters.Count(InlineGoals, GoalList, NameOf(challenge, goal), "clicked", genus: $"{goal.Index}");

    /// <summary>A banner says that a prize waits in the season.</summary>
    public static void TrackRewardPassRewardsReadyInlineNotifView() => CountReadyPrize("view");

    /// <inheritdoc cref="TrackRewardPassRewardsReadyInlineNotifView"/>
    public static void TrackRewardPassRewardsReadyInlineNotifClick() => CountReadyPrize("click");

    public static void TrackInfoButtonClicked() => Counters.Count(Flows, GoalList, "info", "clicked");

    /// <param name="type">As "new_goals".</param>
    public static void TrackNotificationScheduled(string type) =>
        Counters.Count(Flows, "notification", "scheduled", family: type);

    /// <inheritdoc cref="TrackNotificationScheduled"/>
    public static void TrackNotificationClicked(string type) =>
        Counters.Count(Flows, "notification", "clicked", family: type);

    /// <summary>
    /// Null without a model root or a current challenge. The figures taken from it then become
    /// empty text rather than "0", so a count without a season can be told from one at level 0.
    /// </summary>
    private static RewardsPassDooberChallengeModel? Season =>
        ModelRoot.Instance?.RewardsPassManager.CurrentRewardsPassDooberChallenge;

    /// <summary>
    /// Passes the level without the target: a banner seen at level 4 is counted as "inline_reward",
    /// "view", "season_pass", "4".
    /// </summary>
    private static void CountReadyPrize(string what) =>
        Counters.Count("inline_reward", what, "season_pass", $"{Season?.Level}");

    /// <summary>
    /// No goal is involved, so no keys are passed, and the target goes by name. At level 3 with a
    /// target of 100, the count ends in "season_pass", "3" and the attribute "100".
    /// </summary>
    private static void CountPrize(string what) =>
        Counters.Count(
            GoalList,
            what,
            BoardList,
            "season_pass",
            $"{Season?.Level}",
            attribute: $"{Season?.LevelTarget}"
        );

    /// <summary>
    /// Gives its callers one order of arguments; they choose only the action and the family. A
    /// press and the result of a purchase are both "clicked", so the family tells them apart:
    /// "locked" or "unlocked" against "purchase_failed".
    /// </summary>
    private static void CountCell(
        PersonalChallengeModel challenge,
        ChallengeGoalModel goal,
        string what,
        string family
    ) =>
        Counters.Count(
            Flows,
            GoalList,
            NameOf(challenge, goal),
            what,
            family,
            $"{goal.Index}",
            KeysOf(goal),
            $"{challenge.Id}"
        );

    /// <summary>
    /// A goal without rewards counts as 0 keys, so there is a number to pass in either case.
    /// </summary>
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
