/*
 * Turns what players do in the clubs' screens into analytics counts. Nearly all methods go through
 * the private Count, which adds the player's current club and hands over to Counters. The session
 * count goes to AnalyticsManager itself, and two counts of the trophy summary leave the club out.
 * Nothing is stored here: club, rank and tier are looked up through ModelRoot at the moment of
 * each call, with fallbacks when something is absent. The strings are the keys under which counts
 * are told apart, so a changed one starts a separate count.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using Lexaloo.Store;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Clubs;

/// <summary>Counts what players do with leagues, trophies and the clubs' store.</summary>
public static class GuildsLeaderboardTaxonomy
{
    /// <summary>
    /// The counter comes first in each call. Steps of the store's introduction go to this one too,
    /// not to the store's own.
    /// </summary>
    private const string Clubs = "clubs";
    private const string ClubLeaderboard = "club_leaderboard";
    private const string ClubsStore = "clubs_store";

    /// <summary>
    /// None without a model root, a manager or a club, and the count is then sent with no club.
    /// </summary>
    private static long? ClubId => ModelRoot.Instance?.Find<GuildsManager>()?.CurrentGuild?.GuildId.Value;

    private static GuildsLeaderboardManager? Boards => ModelRoot.Instance?.Find<GuildsLeaderboardManager>();

    /// <summary>
    /// The rank on the board that the player sees, so while the league is held it may lag behind.
    /// "0" stands for no club, no board or no entry on it.
    /// </summary>
    private static string ClubRank => ToStringInvariant(Boards?.CurrentGuildLeaderboardUserModel?.Rank ?? 0);

    /// <summary>
    /// Goes past Count, as it needs an event name and its own order of values. Without an
    /// AnalyticsManager nothing is sent, and the values aren't even looked up.
    /// </summary>
    public static void TrackGuildLeaderboardSession() =>
        ModelRoot
            .Instance?.Find<AnalyticsManager>()
            ?.LogEvent(
                "count.session_stats_leagues",
                "session_stats",
                ClubId,
                "leagues",
                Boards?.CurrentTier ?? "",
                ClubRank,
                ToStringInvariant(Boards?.CurrentGuildLeaderboardScore ?? 0)
            );

    /// <summary>The trophy of an opponent on a solo ladder explains itself.</summary>
    public static void TrackSoloChallengeGuildTooltipShown(string? sequenceType) =>
        Count("trophy", "view_club_tooltip", "solo_series", sequenceType ?? "");

    /// <summary>
    /// The rank lands in family, here and for the trophy button, so the two differ only in clazz.
    /// </summary>
    public static void TrackHeaderLeagueButtonClick() => Count(Clubs, "click", "club_main", "rewards", ClubRank);

    public static void TrackHeaderTrophyButtonClick() => Count(Clubs, "click", "club_main", "trophy", ClubRank);

    /// <summary>
    /// The club in genus is the one that was pressed, while Count adds the player's own. Naming the
    /// arguments leaves clazz empty.
    /// </summary>
    public static void TrackLeaderboardRankClicked(GuildId guild, long rank) =>
        Count(ClubLeaderboard, "click_rank", "info_standing", family: ToStringInvariant(rank), genus: $"{guild}");

    /// <summary>
    /// The state of the boost lands in family, as it does for the widget. A missing manager counts
    /// as "no", since null == true is false.
    /// </summary>
    public static void TrackTrophyBoostRulesTooltipViewed() =>
        Count(
            ClubLeaderboard,
            "view",
            "know_rules_tooltip",
            "trophy_boost",
            ModelRoot.Instance?.Find<GuildsTrophyManager>()?.IsTrophyBoostActive == true ? "yes" : "no"
        );

    public static void TrackLeagueScreenViewed() => Count(Clubs, "view", "tier_ladder_page", Boards?.CurrentTier ?? "");

    public static void TrackLeagueInfoButtonClicked() =>
        Count(Clubs, "leaderboard_FTUE", "league_screen", "info_button");

    /// <summary>
    /// ShowIntroduction calls this for the first page and again at each change of page: index 1
    /// gives "get_promoted", and an index past the end gives an empty screen.
    /// </summary>
    public static void TrackLeaderboardIntroFtueViewed(string screen) =>
        Count(Clubs, "leaderboard_FTUE", screen, "view");

    /// <summary>
    /// ShowIntroduction sends this on continuing, with the last of its pages, so earlier pages have
    /// views but no clicks from there.
    /// </summary>
    public static void TrackLeaderboardIntroFtueClicked(string screen) =>
        Count(Clubs, "leaderboard_FTUE", screen, "click");

    public static void TrackLeaderboardFailScreenViewed() => Count(Clubs, "view", "leaderboard_fail_screen");

    public static void TrackLeaderboardFailScreenClicked() => Count(Clubs, "click", "leaderboard_fail_screen");

    /// <summary>
    /// Sent by the results dialog once its arguments have proved valid, so a dialog that couldn't
    /// be set up isn't counted.
    /// </summary>
    public static void TrackLeaderboardResultViewed(GuildRolloverEvaluationSummary rolloverResult) =>
        Count(ClubLeaderboard, "view", "leaderboard_tier_announcement", rolloverResult.GetEnumStringValue());

    public static void TrackLeaderboardResultClicked(GuildRolloverEvaluationSummary rolloverResult) =>
        Count(ClubLeaderboard, "click", "leaderboard_tier_announcement", $"{rolloverResult}");

    public static void TrackTrophyAnimationSkipped(TrophySourcesType source) =>
        Count("trophy", "click", source.GetEnumStringValue());

    /// <summary>
    /// The number goes as text into family: 12 trophies give "12", with clazz left empty.
    /// </summary>
    public static void TrackTrophySummaryOverlayView(long trophyCount) =>
        Count(Clubs, "view", "trophy_summary_overlay", family: ToStringInvariant(trophyCount));

    public static void TrackTrophyScreenViewed() => Count(Clubs, "view", "trophy_tab");

    /// <summary>
    /// Differs from the count of the go button only in kingdom, so both can be compared for the
    /// same source.
    /// </summary>
    public static void TrackTrophyScreenViewMoreClicked(TrophySourcesType source) =>
        Count(Clubs, "click_view_more", "trophy_tab", source.GetEnumStringValue());

    public static void TrackTrophyScreenGoClicked(TrophySourcesType source) =>
        Count(Clubs, "click_go", "trophy_tab", source.GetEnumStringValue());

    /// <summary>
    /// Here the kingdom names the cap and clazz holds its value, with phylum empty. Without the
    /// manager the cap is told as "0".
    /// </summary>
    public static void TrackWatchToEarnTooltipShown() =>
        Count(
            "w2e",
            "clubs_max_cap",
            clazz: ToStringInvariant(
                ModelRoot.Instance?.Find<WatchToEarnUIManager>()?.GetViewCap(WatchToEarnSurfacingPoint.GuildLeaderboard)
                    ?? 0
            )
        );

    /// <summary>
    /// The tooltip has "trophy_boost" in clazz, this has it in phylum, so the two can't be found by
    /// the same column.
    /// </summary>
    public static void TrackTrophyBoostWidgetClicked() =>
        Count(
            ClubLeaderboard,
            "click",
            "trophy_boost",
            family: ModelRoot.Instance?.Find<GuildsTrophyManager>()?.IsTrophyBoostActive == true ? "yes" : "no"
        );

    public static void TrackStoreTabView() => Count(ClubsStore, "view", "store_tab");

    /// <summary>
    /// Tells a press on a locked item from one on an item that can be had. The item itself is in
    /// genus, as in the store's other counts of items.
    /// </summary>
    public static void TrackStoreCellClick(string itemId, bool isUnlocked) =>
        Count(ClubsStore, "click", isUnlocked ? "outside_cta" : "locked_item", genus: itemId);

    public static void TrackStoreCellCtaClick(string itemId) => Count(ClubsStore, "buy", "cta_button", genus: itemId);

    public static void TrackStoreItemDialogView(string itemId) =>
        Count(ClubsStore, "view", "reward_detail_dialog", genus: itemId);

    /// <summary>
    /// Sent for failures as well: clazz is "success" or "fail", and phylum says where the purchase
    /// was made.
    /// </summary>
    public static void TrackStoreItemPurchase(string source, bool success, string itemId) =>
        Count(ClubsStore, "buy", source, success ? "success" : "fail", genus: itemId);

    /// <summary>
    /// The source is in family, and the dismissal puts it there too, so that a view and its end can
    /// be matched.
    /// </summary>
    public static void TrackHowToEarnCoinsDialogView(string source) =>
        Count(ClubsStore, "view", "how_to_earn_clubs_coin_dialog", family: source);

    public static void TrackStoreFreeCoinFtueViewed() => Count(Clubs, "store_FTUE", "free_coin_overlay", "view");

    /// <summary>The prize of a place; what it is shows at once.</summary>
    public static void TrackLeaderboardRewardClicked()
    {
        // One press gives two counts that differ only in kingdom, so views here rise together with
        // clicks.
        Count(ClubLeaderboard, "click", "tier_reward");
        Count(ClubLeaderboard, "view", "tier_reward");
    }

    public static void TrackTrophyEarnFtueViewed() => Count(Clubs, "trophy_earn_FTUE", "classic_game", "view");

    public static void TrackTrophyEarnFtueClicked() => Count(Clubs, "trophy_earn_FTUE", "classic_game", "click");

    /// <summary>
    /// Shares its phylum with the step before. Only the longer clazz keeps the two apart.
    /// </summary>
    public static void TrackTrophyEarnFtueGoToGameboardViewed() =>
        Count(Clubs, "trophy_earn_FTUE", "classic_game", "view_go_to_gameboard");

    public static void TrackTrophyEarnFtueGoToGameboardClicked() =>
        Count(Clubs, "trophy_earn_FTUE", "classic_game", "click_go_to_gameboard");

    public static void TrackTrophyBoostFtueViewed() => Count(Clubs, "boost_FTUE", "club_trophy_boosts", "view");

    public static void TrackTrophyBoostFtueClicked() => Count(Clubs, "boost_FTUE", "club_trophy_boosts", "click");

    public static void TrackLeaderboardTrophyTooltipFtueViewed() =>
        Count(Clubs, "leaderboard_FTUE", "trophy_tooltip", "view");

    public static void TrackLeaderboardTrophyTooltipFtueClicked() =>
        Count(Clubs, "leaderboard_FTUE", "trophy_tooltip", "click");

    public static void TrackLeaderboardLeagueTooltipFtueViewed() =>
        Count(Clubs, "leaderboard_FTUE", "league_tooltip", "view");

    /// <summary>Without the club.</summary>
    public static void TrackTrophySummaryOverlayHowToEarnClick() =>
        Counters.Count(Clubs, "click", "trophy_summary_overlay", "how_to_earn_trophy", "trophy_source_screen");

    /// <inheritdoc cref="TrackTrophySummaryOverlayHowToEarnClick"/>
    public static void TrackTrophySummaryOverlayDismiss(bool ctaPressed) =>
        Counters.Count(Clubs, "dismiss", "trophy_summary_overlay", ctaPressed ? "click_continue" : null);

    /// <param name="rewardScreen">Which of the league's prizes shows.</param>
    public static void TrackLeaderboardResultRewardViewed(
        GuildRolloverEvaluationSummary rolloverResult,
        string rewardScreen
    ) => Count(ClubLeaderboard, "view", rewardScreen, rolloverResult.GetEnumStringValue());

    /// <summary>
    /// In HandleEndOfWeekFlowAsync this follows once the show of prizes is over, with the same
    /// result and kind as the view before it.
    /// </summary>
    public static void TrackLeaderboardResultRewardClicked(
        GuildRolloverEvaluationSummary rolloverResult,
        string rewardScreen
    ) => Count(ClubLeaderboard, "click", rewardScreen, rolloverResult.GetEnumStringValue());

    public static void TrackStoreFreeCoinFtueClicked() => Count(Clubs, "store_FTUE", "free_coin_overlay", "click");

    /// <summary>The free coins wait to be spent, on whatever the player likes.</summary>
    public static void TrackStoreFreePowerupFtueViewed() => Count(Clubs, "store_FTUE", "free_powerup", "view");

    public static void TrackStoreFreePowerupFtueClicked() => Count(Clubs, "store_FTUE", "free_powerup", "click");

    public static void TrackStorePurchaseOverlayFtueViewed() => Count(Clubs, "store_FTUE", "purchase_overlay", "view");

    public static void TrackStorePurchaseOverlayFtueClicked() =>
        Count(Clubs, "store_FTUE", "purchase_overlay", "click");

    public static void TrackStoreGetMoreClubCoinFtueViewed() =>
        Count(Clubs, "store_FTUE", "get_more_club_coin", "view");

    public static void TrackStoreGetMoreClubCoinFtueClicked() =>
        Count(Clubs, "store_FTUE", "get_more_club_coin", "click");

    public static void TrackStoreInfoButtonClick() => Count(Clubs, "click", "info_button", "clubs_guide");

    /// <summary>
    /// Family holds the name of the dialog that TrackHowToEarnCoinsDialogView has in phylum, while
    /// phylum here names what was pressed.
    /// </summary>
    public static void TrackStoreCoinCapsuleClick() =>
        Count(ClubsStore, "click", "coin_capsule", family: "how_to_earn_clubs_coin_dialog");

    public static void TrackStoreItemDialogDismiss(string itemId) =>
        Count(ClubsStore, "dismiss", "reward_detail_dialog", genus: itemId);

    public static void TrackStoreEquipItem(string source, string itemId) =>
        Count(ClubsStore, "equip", source, genus: itemId);

    /// <summary>
    /// The only one of the store's counts to fill all five levels: the source, whether the item is
    /// equipped (empty if not), the target and the item.
    /// </summary>
    public static void TrackStoreGoToInventory(string source, bool isEquipped, string itemId) =>
        Count(ClubsStore, "click", source, isEquipped ? "equipped_item" : "", "go_to_inventory", itemId);

    /// <summary>
    /// Phylum stays empty, and so it does in the dismissal. Both must keep "purchased" in clazz to
    /// remain a pair.
    /// </summary>
    public static void TrackPurchaseOverlayView(string itemId) =>
        Count(ClubsStore, "view", clazz: "purchased", genus: itemId);

    public static void TrackPurchaseOverlayDismiss(string itemId) =>
        Count(ClubsStore, "dismiss", clazz: "purchased", genus: itemId);

    public static void TrackHowItWorksDialogView() => Count(ClubsStore, "view", "how_it_works");

    public static void TrackHowItWorksDialogDismiss() => Count(ClubsStore, "dismiss", "how_it_works");

    public static void TrackHowToEarnCoinsDialogDismiss(string source) =>
        Count(ClubsStore, "dismiss", "how_to_earn_clubs_coin_dialog", family: source);

    /// <summary>
    /// Levels go from coarse to fine, and one left out is sent as an empty string. Callers that
    /// skip a level must name the later arguments, or a value slips into the wrong column: an item
    /// given third would land in phylum instead of genus. The club is read at the call, so after a
    /// change of club the new one is counted.
    /// </summary>
    private static void Count(
        string counter,
        string kingdom,
        string phylum = "",
        string clazz = "",
        string family = "",
        string genus = ""
    ) => Counters.Count(counter, kingdom, phylum, clazz, family, genus, ClubId);
}
