using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.People;

/// <summary>Counts what players do with the leaderboards.</summary>
public static class RewardedLeaderboardsTaxonomy
{
    private const string Counter = "flows";
    private const string Kingdom = "aggregated_leaderboard";
    private const string RewardedLeaderboard = "rewarded_leaderboard";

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

    public static void TrackShareClick() =>
        Counters.Count(Counter, Kingdom, RewardedLeaderboard, "share", genus: RewardedLeaderboard);

    public static void TrackInfoButtonClick() =>
        Counters.Count(Counter, Kingdom, RewardedLeaderboard, "info_button", "clicked");

    public static void TrackMysteryBoxClick(string packageId) =>
        Counters.Count(Counter, Kingdom, "mystery_box_info", "clicked", packageId);

    public static void TrackResultsDialogInteraction(
        string action,
        LeaderboardModel board,
        LeaderboardUserModel? self
    ) =>
        Counters.Count(
            Counter,
            Kingdom,
            "rewarded_leaderboard_result_dialog",
            action,
            board.Tier ?? "",
            board.Bucket ?? "",
            value: self?.Score ?? 0,
            attribute: ToStringInvariant(self is null ? 0 : self.Rank + 1)
        );
}
