/*
 * Turns what players do on the leaderboards, in the result dialog and with the end-of-week
 * notification into calls of Counters.Count. The class keeps no state: callers hand over places,
 * scores and tiers, and a few methods look up the rest through ModelRoot. What is missing goes out
 * as "" or 0, so a count is sent even without a board or a place.
 */
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.People;

/// <summary>Counts what players do with the leaderboards.</summary>
public static class RewardedLeaderboardsTaxonomy
{
    /// <summary>
    /// These names are part of what is counted, so changing one starts a separate series instead of
    /// carrying on the present one.
    /// </summary>
    private const string Counter = "flows";
    private const string Kingdom = "aggregated_leaderboard";
    private const string RewardedLeaderboard = "rewarded_leaderboard";

    /// <summary>
    /// The rank goes out as the board stores it, counted from 0, while
    /// TrackResultsDialogInteraction adds 1.
    /// </summary>
    public static void TrackLeaderboardEntry(
        LeaderboardUserModel? self,
        RewardedLeaderboardsStatus state,
        int playerCount
    ) =>
        Counters.Count(
            Counter,
            Kingdom,
            "entry",
            RewardedLeaderboard,
            state.ToString(),
            ToStringInvariant(self?.Rank ?? 0),
            value: self?.Score ?? 0,
            attribute: ToStringInvariant(playerCount)
        );

    public static void TrackIntroFTUEView() =>
        Counters.Count(Counter, Kingdom, "rewarded_leaderboard_intro_dialog_rewards", "viewed");

    /// <summary>
    /// The two ranks aren't counted alike: the leaderboard cell passes the clicked one from 1 and
    /// the player's own from 0.
    /// </summary>
    public static void TrackProfileClick(long userClickedRank, long currentUserRank) =>
        Counters.Count(
            Counter,
            Kingdom,
            "nameclicked",
            "clicked",
            genus: RewardedLeaderboard,
            value: currentUserRank,
            attribute: ToStringInvariant(userClickedRank)
        );

    /// <summary>
    /// Counted on the tap, before it is known whether anything gets shared; TrackShareAction
    /// follows with the outcome.
    /// </summary>
    public static void TrackShareClick() =>
        Counters.Count(Counter, Kingdom, RewardedLeaderboard, "share", genus: RewardedLeaderboard);

    /// <param name="isShared">Else the player thought better of it.</param>
    public static void TrackShareAction(long rank, long score, LeaderboardMetric from, bool isShared) =>
        Counters.Count(
            Counter,
            RewardedLeaderboard,
            from switch
            {
                LeaderboardMetric.Global => RewardedLeaderboard,
                LeaderboardMetric.TotalPoints => "total_points",
                _ => "average_word",
            },
            "share",
            isShared ? "shared" : "cancelled",
            ToStringInvariant(rank),
            value: score
        );

    /// <summary>With the screen that the player looks at.</summary>
    public static void TrackEOWInlineNotificationViewed() =>
        Counters.Count(
            "inline_rewarded_leaderboard",
            "viewed",
            $"{ModelRoot.Instance?.NavigationManager.CurrentRoute.Value?.RouteName}"
        );

    /// <summary>
    /// The tier is the current board's here and the previous board's for the click, as the
    /// notification provider passes them.
    /// </summary>
    public static void TrackEOWNotifView(string tier) => TrackEndOfWeek("viewed", tier);

    public static void TrackEOWNotifClick(string tier) => TrackEndOfWeek("clicked", tier);

    /// <summary>
    /// Here the action itself comes first, where most other counts have the fixed counter name. The
    /// result dialog calls this twice for one box, with "view" and then "click".
    /// </summary>
    public static void TrackGrantingRewardsGrantInteraction(string packageId, string action) =>
        Counters.Count(action, "package_grant_overlay", RewardedLeaderboard, packageId);

    public static void TrackInfoButtonClick() =>
        Counters.Count(Counter, Kingdom, RewardedLeaderboard, "info_button", "clicked");

    public static void TrackMysteryBoxClick(string packageId) =>
        Counters.Count(Counter, Kingdom, "mystery_box_info", "clicked", packageId);

    /// <summary>
    /// The dialog's name depends on whether rewards show at this moment, and without a ModelRoot
    /// the plain one is used. The place is sent from 1, so a stored rank of 0 becomes 1, and 0
    /// means that the player has no place.
    /// </summary>
    public static void TrackResultsDialogInteraction(
        string action,
        LeaderboardModel board,
        LeaderboardUserModel? self
    ) =>
        Counters.Count(
            Counter,
            Kingdom,
            ModelRoot.Instance?.LeaderboardsManager.ShouldShowRewards == true
                ? "rewarded_leaderboard_result_dialog_rewards"
                : "rewarded_leaderboard_result_dialog",
            action,
            board.Tier ?? "",
            board.Bucket ?? "",
            value: self?.Score ?? 0,
            attribute: ToStringInvariant(self is null ? 0 : self.Rank + 1)
        );

    /// <summary>
    /// Shared by view and click, so that the two differ in nothing but the action and the tier.
    /// </summary>
    private static void TrackEndOfWeek(string action, string tier) =>
        Counters.Count(
            "notification",
            phylum: action,
            clazz: RewardedLeaderboard,
            family: "rewarded_leaderboard_eow",
            genus: tier
        );
}
