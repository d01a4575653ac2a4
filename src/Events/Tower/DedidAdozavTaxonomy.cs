using Lexaloo.Common.Time;

namespace Lexaloo.Events;

/// <summary>Counts what players do in the tower.</summary>
internal static class DedidAdozavTaxonomy
{
    private static DedidAdozavManager Tower => ModelRoot.Instance!.DedidAdozavManager;

    private static int Level => Tower.UserGoalData?.CurrentLevel ?? 0;

    private static string Run =>
        $"{ModelRoot.Instance!.UserManager.CurrentUserId}-{Tower.ChallengeModel?.Id ?? 0}-{Tower.UserGoalData?.CurrentRunNumber ?? 0}";

    private static string Safety => SafetyOf(Level);

    /// <summary>The levels that a rescue keeps safe.</summary>
    private static string Protected => $"{Tower.UserGoalData?.DesperateBuyProtectedLevels ?? 0}";

    private static int Rescues => Tower.UserGoalData?.DesperateBuysPurchasedDuringCurrentRun ?? 0;

    private static string MinutesLeft => $"{(Tower.ChallengeModel?.TimeLeftSeconds ?? 0) / TimeUtils.MinuteInSeconds}";

    public static void TrackEntryDialogViewed(SurfacingPoint from, int cost)
    {
        if (cost == 0)
            Count("view", TextOf(SurfacingPoint.PopUpDialog), MinutesLeft, "free_play");
        else
            Count("view", TextOf(from), MinutesLeft, "coin_spend", value: cost);
    }

    public static void TrackPlayerEnters(SurfacingPoint from, int cost)
    {
        if (cost == 0)
            Count("click", TextOf(from), MinutesLeft, "free_play", attribute: Run);
        else
            Count("click", TextOf(from), MinutesLeft, "coin_spend", value: cost, attribute: Run);
    }

    public static void TrackPlayerViewsIntroFtue() => Count("view", "ftue_main", value: Level);

    public static void TrackPlayerClicksInfoButton() => Count("click", "info_button", value: Level);

    public static void TrackPlayerEntersLevel() => Count("view", family: Safety, genus: Run, value: Level);

    public static void TrackPlayerChoosesReward(int level, DedidAdozavRewardWithQuantity reward) =>
        Count("click", reward.Id, $"{reward.Quantity}", SafetyOf(level), Run, level);

    public static void TrackPlayerChoosesBust() => Count("click", "bust_card", family: Run, value: Level);

    /// <summary>The first rescue costs nothing, and explains itself.</summary>
    public static void TrackPlayerViewsDesperateBuyDialog(int cost)
    {
        Count("view", "desperate_buy", $"{Level}", Run, Protected, cost, $"{Rescues}");
        if (cost == 0)
            Count("view", "ftue_desperate_buy", value: Level);
    }

    /// <summary>With those before it.</summary>
    public static void TrackPlayerBuysDesperateBuy(int cost) =>
        Count(
            "spend",
            cost == 0 ? "desperate_buy_ftue" : "desperate_buy",
            $"{Level}",
            Run,
            Protected,
            cost,
            $"{Rescues - 1}"
        );

    public static void TrackPlayerIsAskedWhetherToGiveUp() =>
        Count("view", "desperate_buy", "no_purchase_confirm_dialog", value: Level, attribute: Run);

    public static void TrackPlayerGivesUp(bool isSure) =>
        Count(
            "click",
            "desperate_buy",
            "no_purchase_confirm_dialog",
            isSure ? "confirm_no_db" : "go_back",
            value: Level,
            attribute: Run
        );

    public static void TrackPlayerClicksExitWithRewardsCta() =>
        Count("view", "exit_with_rewards", family: Safety, value: Level, attribute: Run);

    public static void TrackPlayerClicksExitWithRewardConfirmationDialog(bool exitedWithRewards) =>
        Count(
            "click",
            "exit_with_rewards_dialog",
            exitedWithRewards ? "exit_with_rewards" : "keep_playing",
            Safety,
            value: Level,
            attribute: Run
        );

    /// <param name="place">As "reward_rack".</param>
    public static void TrackPlayerViewsRewardTooltip(string place, DedidAdozavRewardWithQuantity reward) =>
        Count("view", $"{place}_tooltip", reward.Id, Safety, $"{reward.Quantity}", Level, Run);

    /// <param name="level">At which the climb ended.</param>
    public static void TrackRewardsFlow(bool isOver, int level) =>
        Count(
            isOver ? "complete" : "view",
            "rewards_flow",
            level == Tower.UserGoalData?.NumberOfLevels ? "palace_completion" : "exit_early_with_rewards",
            value: level,
            attribute: Run
        );

    public static void TrackPlayerViewsAd(bool beforeAd, bool afterRewardsFlow, int level) =>
        Count(
            beforeAd ? "view" : "complete",
            "interstitial_ad",
            afterRewardsFlow ? "rewards_flow_ad" : "level_ad",
            value: level
        );

    public static void TrackPlayerJoinsClubViaOneClickJoinFlow() => Counters.Count("clubs", "join", "dedid_adozav");

    public static void TrackPlayerHasInsufficientCoins(int cost)
    {
        var coins = $"{ModelRoot.Instance!.EconomyManager.CoinBalance}";
        if (Level > 0)
            Count("click", "mini_store", "desperate_buy_insufficient_coins", null, $"{Level}", cost, coins);
        else
            Count("click", "mini_store", "palace_entry_insufficient_coins", value: cost, attribute: coins);
    }

    private static string SafetyOf(int level) =>
        Tower.UserGoalData?.SafeLevels.Contains(level) == true ? "safety_level" : "non_safety_level";

    private static string TextOf(SurfacingPoint from) =>
        from switch
        {
            SurfacingPoint.PopUpDialog => "auto_pop_up_dialog",
            SurfacingPoint.EventCarousel => "events_carousel",
            SurfacingPoint.EventScreen => "events_tab",
            SurfacingPoint.ClubTrophySource => "clubs_trophy_source",
            SurfacingPoint.Notification => "notification",
            _ => "",
        };

    private static void Count(
        string kingdom,
        string? phylum = null,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        long? value = null,
        string? attribute = null
    ) => Counters.Count("dedid_adozav", kingdom, phylum, clazz, family, genus, value, attribute);
}
