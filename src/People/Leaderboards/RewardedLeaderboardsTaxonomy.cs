using Lexaloo.App;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.People;

/// <summary>Counts what players do with the leaderboards.</summary>
public static class RewardedLeaderboardsTaxonomy
{
    private const string Counter = "flows";
    private const string Kingdom = "aggregated_leaderboard";
    private const string RewardedLeaderboard = "rewarded_leaderboard";

    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    public static void TrackLeaderboardEntry(
        LeaderboardUserModel? self,
        RewardedLeaderboardsStatus state,
        int playerCount
    ) =>
        Analytics?.LogCounterEvent(
            Counter,
            self?.Score ?? 0,
            Kingdom,
            "entry",
            RewardedLeaderboard,
            state.ToString(),
            ToStringInvariant(self?.Rank ?? 0),
            ToStringInvariant(playerCount)
        );

    public static void TrackIntroFTUEView() =>
        Analytics?.LogCounterEvent(
            Counter,
            kingdom: Kingdom,
            phylum: "rewarded_leaderboard_intro_dialog_rewards",
            clazz: "viewed"
        );

    public static void TrackProfileClick(long userClickedRank, long currentUserRank) =>
        Analytics?.LogCounterEvent(
            Counter,
            currentUserRank,
            Kingdom,
            "nameclicked",
            "clicked",
            genus: RewardedLeaderboard,
            attribute: ToStringInvariant(userClickedRank)
        );

    public static void TrackInfoButtonClick() =>
        Analytics?.LogCounterEvent(
            Counter,
            kingdom: Kingdom,
            phylum: RewardedLeaderboard,
            clazz: "info_button",
            family: "clicked"
        );

    public static void TrackMysteryBoxClick(string packageId) =>
        Analytics?.LogCounterEvent(
            Counter,
            kingdom: Kingdom,
            phylum: "mystery_box_info",
            clazz: "clicked",
            family: packageId
        );

    public static void TrackResultsDialogInteraction(
        string action,
        LeaderboardModel board,
        LeaderboardUserModel? self
    ) =>
        Analytics?.LogCounterEvent(
            Counter,
            self?.Score ?? 0,
            Kingdom,
            "rewarded_leaderboard_result_dialog",
            action,
            board.Tier ?? "",
            board.Bucket ?? "",
            ToStringInvariant(self is null ? 0 : self.Rank + 1)
        );
}
