namespace Lexaloo.Goals;

/// <summary>What is counted of a season and its pass.</summary>
public static class RewardsPassTaxonomy
{
    private const string SeasonPass = "season_pass";
    private const string Plus = "rpp";
    private const string Guidance = "rp_nux_ftue";
    private const string AutoPopped = "auto_popped";
    private const string Click = "click";
    private const string View = "view";
    private const string PurchaseOverlay = "purchase_overlay";

    private static RewardsPassDooberChallengeModel? Season =>
        ModelRoot.Instance?.RewardsPassManager.CurrentRewardsPassDooberChallenge;

    private static string SeasonId => $"{Season?.Id}";

    private static string Level => $"{Season?.DisplayedLevel}";

    /// <summary>Once for each season that the player finds.</summary>
    /// <param name="reason">Why there are none for him: "pgl_disabled", or "pgl_disabled_locale"; else "unknown".</param>
    /// <param name="extraInfo">Then his language.</param>
    public static void TrackEnabled(bool isEnabled, string reason, string extraInfo) =>
        Counters.Count(SeasonPass, isEnabled ? "enabled" : "disabled", reason, SeasonId, extraInfo);

    /// <param name="hudState">As "claim_goals".</param>
    public static void TrackHudCellView(string hudState) =>
        Count(View, Season is null ? "null_hud" : "season_hud", OrLocked(hudState));

    /// <inheritdoc cref="TrackHudCellView"/>
    public static void TrackGamesListHudClicked(string hudState) => Count(Click, "hud", OrLocked(hudState));

    /// <param name="target">As "ramp_notice".</param>
    public static void TrackNullHudCellClick(string target) => Count("click_fail", "null_hud", OrLocked(target));

    public static void TrackTabSelected(bool showsPrizes) =>
        Count(Click, showsPrizes ? "reward_screen" : "goal_screen");

    public static void TrackExitScreen(bool showsPrizes) =>
        Counters.Count(SeasonPass, Click, "exit_screen", SeasonId, showsPrizes ? "from_rewards" : "from_goals");

    /// <param name="source">As "manual".</param>
    public static void TrackRewardClaim(IReadOnlyCollection<ClaimableItemModel> items, string source)
    {
        if (items.Count == 1)
        {
            var data = items.First().Data;
            CountTokens("claim", "collections_tokens", data.PackageIdentifier, data.Level ?? 0, data.Vip == true);
            Count("claim", "reward", source, (data.Level ?? 0) + 1, data.PackageIdentifier);
            return;
        }
        var gold = items.Count(static item => item.Data.Vip == true);
        Count("claim", "reward", "claim_all", items.Count - gold, $"{gold}");
    }

    /// <summary>The season's end has claimed it for the player.</summary>
    public static void TrackEndOfSeasonRewardClaimed(ClaimableInventoryItemData data) =>
        Counters.Count(
            SeasonPass,
            "claim",
            "reward",
            $"{data.ChallengeId}",
            "auto_all",
            ModelRoot.Instance?.RewardsPassManager.LastRewardsPassChallenge is { } last
                ? $"{Math.Min(last.DisplayedLevel, last.LastUsualLevel + 1)}"
                : "unknown_level",
            data.Level + 1 ?? 0,
            data.PackageIdentifier
        );

    /// <summary>What came with it.</summary>
    public static void TrackAutoClaimReward(PackageProductInstanceModel line, string claimType) =>
        Counters.Count(
            SeasonPass,
            "grant",
            claimType,
            $"{line.Product.ProductType}",
            "auto_claim",
            value: line.Quantity,
            attribute: line.ProductIdentifier
        );

    /// <summary>The player has come from a thing of his that the season has among its prizes.</summary>
    public static void TrackSeasonPassTabDeeplink(string item) =>
        Count(Click, "inventory_item", "item_deeplink", attribute: item);

    /// <summary>The gold pass is asked for below the prizes, or at a goal that needs it.</summary>
    /// <param name="origin">As "premium_goal".</param>
    public static void TrackUpgradeBannerClicked(string origin, bool isPlus) =>
        Count(Click, isPlus ? "rpp_upgrade" : "premium_upgrade", origin);

    /// <param name="level">As players count them.</param>
    public static void TrackScrollLevelDisplayed(int level, bool isUser) =>
        Count("scroll", "level_displayed", isUser ? "user_scroll" : "auto_scroll", level);

    public static void TrackClaimUnlockedRewardError(string? package, string status) =>
        Counters.Count(
            SeasonPass,
            "reward",
            "claim_unlocked_reward_error",
            SeasonId,
            genus: package,
            value: long.TryParse(status, out var number) ? number : 0
        );

    /// <summary>The season has it for sale, and the store doesn't know it.</summary>
    public static void TrackPackageNotFoundError(string package) =>
        Counters.Count(SeasonPass, "package_not_found", package, SeasonId);

    public static void TrackRewardTooltipViewed(RewardsPassRewardModel reward)
    {
        CountTokens(View, "tokens_tooltip", reward.Package.PackageIdentifier, reward.Level, reward.IsVip);
        Count(
            Click,
            "reward_tooltip",
            value: reward.Level + 1,
            attribute: $"{reward.Package.PackageIdentifier}:{(reward.IsVip ? "Vip" : "Free")}"
        );
    }

    public static void TrackExclusivePreviewClicked(RewardsPassRewardModel reward) =>
        Count(Click, "reward", value: reward.Level + 1, attribute: reward.Package.PackageIdentifier);

    public static void TrackRewardClaimEquip(string product, bool isNow) =>
        Count(Click, isNow ? "equip" : "not_now", attribute: product);

    public static void TrackRewardPassATUXBanner(bool isClicked) =>
        Counters.Count("flows", "after_turn_ux", isClicked ? "clicked" : View, SeasonId, "season_pass_upgrade");

    public static void TrackPurchaseDialogViewed(string origin) => CountPurchase(View, origin, "default");

    public static void TrackPurchaseClicked(string origin, string package) => CountPurchase(Click, origin, package);

    public static void TrackPurchaseOSConfirmed(string origin) =>
        Counters.Count(SeasonPass, "confirm", "purchase", family: PlaceOf(origin), genus: Level);

    public static void TrackPurchaseSucceeded(string origin, string package) =>
        CountPurchase("purchase_success", origin, package);

    /// <summary>What the player would buy now.</summary>
    public static string PurchaseTypeOf(bool isPlus) =>
        ModelRoot.Instance?.RewardsPassManager.HasVipForCurrentSeason == true ? "upgrade_purchase"
        : isPlus ? "full_purchase"
        : "base_rp";

    /// <summary>Where the larger pass is sold, too.</summary>
    /// <param name="type"><see cref="PurchaseTypeOf"/></param>
    /// <param name="level">Where the player is, and where its keys would take him.</param>
    public static void TrackGeneralPurchaseDialog(bool isView, string type, int level, int levelWithKeys) =>
        Counters.Count(
            Plus,
            isView ? View : Click,
            "purchase_dialog",
            SeasonId,
            type,
            "right",
            level,
            $"{levelWithKeys}"
        );

    /// <param name="type"><see cref="PurchaseTypeOf"/></param>
    /// <param name="keys">That came with it.</param>
    public static void TrackRPPPurchaseSuccess(string type, string package, int keys) =>
        Counters.Count(Plus, "purchase_success", "purchase_dialog", SeasonId, type, Level, keys, package);

    /// <summary>The keys of the larger pass have opened levels at once. Players count both as here.</summary>
    public static void TrackTierSkipLevelsSkipped(int startingLevel, int finishingLevel, int keys) =>
        Counters.Count(
            Plus,
            "tier_skip",
            clazz: SeasonId,
            family: $"{startingLevel}",
            genus: $"{finishingLevel}",
            value: keys
        );

    /// <param name="product">What the larger pass brings, as "solo_desperatebuy".</param>
    public static void TrackPostPurchaseUnlockInformation(string product) =>
        Counters.Count(Plus, View, "unlock_ftue", family: product);

    public static void TrackVIPPurchaseFailed(string origin, string package) =>
        Count("purchase", "purchase_fail", origin, attribute: package);

    /// <param name="name">As "end_of_season".</param>
    public static void TrackDialogViewed(string name, string extraInfo = "") =>
        Count(View, "overlay", name, attribute: extraInfo);

    /// <inheritdoc cref="TrackDialogViewed"/>
    public static void TrackDialogClick(string name, string button) => Count(Click, "overlay", name, attribute: button);

    /// <summary>More was claimed than one look shows.</summary>
    public static void TrackRewardPageViewed(int page) => Count("swipe", "reward_carousel", $"{page}");

    public static void TrackCoinCatchupTooltipSurfaced() => Count(View, "coin_catch_up_tooltip");

    public static void TrackCoinCatchupClick() => Count(Click, "coin_catch_up_button");

    public static void TrackCoinCatchupDialogView() => Count(View, "coin_catch_up_dialog");

    public static void TrackClickPurchaseTierWithCoins() => Count(Click, "coin_catch_up_dialog");

    /// <param name="level">The one before, from 0.</param>
    public static void TrackPurchaseTierWithCoins(int level, bool isCaughtUp) =>
        Counters.Count(
            "currency",
            "outflow",
            "tier_upgrade",
            SeasonId,
            isCaughtUp ? "False" : "True",
            $"{level}",
            level + 1
        );

    /// <param name="type">As "keys_available".</param>
    public static void TrackNotificationScheduled(string type) => Count("notification", "scheduled", type);

    /// <inheritdoc cref="TrackNotificationScheduled"/>
    public static void TrackNotificationClicked(string type) => Count("notification", "clicked", type);

    /// <param name="start">"auto_popped" for who was pointed there, "manual_click" for who came by himself.</param>
    public static void TrackNuxBaseFTUESurfaced(string start) => CountGuidance(View, start);

    /// <inheritdoc cref="TrackNuxBaseFTUESurfaced"/>
    public static void TrackNuxBaseFTUEFinished(string start) => CountGuidance("completed", start);

    /// <param name="level">At which gold was shown, from 0.</param>
    public static void TrackNuxPremiumRewardPassFTUESurfaced(int level) =>
        Counters.Count(Guidance, View, "premium_upsell_ftue", AutoPopped, value: level);

    /// <inheritdoc cref="TrackNuxPremiumRewardPassFTUESurfaced"/>
    public static void TrackNuxPremiumRewardPassFTUEFinished(int level) =>
        Counters.Count(Guidance, "completed", "premium_upsell_ftue", AutoPopped, value: level);

    /// <summary>With the goal whose keys wait, and how many moves the player has made until then.</summary>
    private static void CountGuidance(string kingdom, string start) =>
        Counters.Count(
            Guidance,
            kingdom,
            "base_ftue",
            start,
            genus: ModelRoot.Instance?.PersonalGoalsListUIManager.NextClaimable is { } next
                ? GoalTexts.GetDescriptionForGoal(next.Goal)
                : null,
            value: ModelRoot.Instance?.GamesManager.NumLifetimePvpMovesMadeByLocalPlayer
        );

    /// <summary>Only for a prize that holds some.</summary>
    private static void CountTokens(string kingdom, string phylum, string? package, int level, bool isVip)
    {
        if (
            ModelRoot.Instance is not { } root
            || root
                .EconomyManager.GetPackageModel(package)
                ?.PackageProducts.FirstOrDefault(static line =>
                    EconomyManager.IsProductCollectionCoin(line.ProductIdentifier)
                )
                is not { } tokens
        )
            return;
        var collection = root.Find<CollectionsManager>()
            ?.GetActiveCollectionByCollectionCoinIdentifier(tokens.ProductIdentifier);
        Counters.Count(
            "collections_rewards_pass",
            kingdom,
            phylum,
            isVip ? "rp_premium_track" : "rp_free_track",
            collection?.Id ?? "unknown_product_id",
            $"{level + 1}",
            tokens.Quantity
        );
    }

    private static string OrLocked(string state) =>
        ModelRoot.Instance?.RewardsPassManager.IsFeatureUnlocked() == true ? state : "locked";

    /// <summary>A goal that needs the pass may say what it is, or not.</summary>
    private static string PlaceOf(string origin) =>
        origin != "premium_goal" ? origin
        : ModelRoot.Instance?.PersonalGoalsListUIManager.IsGoldMystery == true ? "premium_goal_indirect"
        : "premium_goal_direct";

    /// <summary>The offer that comes again at a season's start says how often it has.</summary>
    private static void CountPurchase(string kingdom, string origin, string package) =>
        Count(
            kingdom,
            PurchaseOverlay,
            PlaceOf(origin),
            origin == "start_of_season_repop"
                ? ModelRoot.Instance?.SeasonNewsUIManager.TimesSeenSeasonStartDialog - 1
                : 0,
            package
        );

    private static void Count(
        string kingdom,
        string phylum,
        string? family = null,
        long? value = null,
        string? attribute = null
    ) => Counters.Count(SeasonPass, kingdom, phylum, SeasonId, family, Level, value, attribute);
}
