/*
 * Holds the ids of products and packages and tells from the text of an id what kind of thing it
 * is. The static checks compare either the beginning of the id, through Begins, or the whole id,
 * through a frozen set, and touch no state. The instance checks also ask the configuration, the
 * model or an experiment, so their answer can change while the game runs. Kinds overlap: one id
 * may pass several checks, so the order in which a caller asks can matter. The other parts of the
 * class use these checks to decide what a purchase brings.
 */
using System.Collections.Frozen;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// What products and packages are called, and what their names say about them.
public sealed partial class EconomyManager
{
    public const string StoreWordFinderProductId = "word_finder_product";
    public const string StoreHeatMapProductId = "heat_map_product";
    public const string StoreHindsightProductId = "hindsight_product";
    /// <summary>
    /// Also the beginning of tile_swap_plus_timed_powerup, which therefore passes IsPowerUpProduct.
    /// word_finder_timed_powerup doesn't begin with word_finder_product, and fails it.
    /// </summary>
    public const string StoreSwapPlusProductId = "tile_swap_plus";
    public const string StoreTileBoostPowerupProductId = "tile_boost_powerup";
    public const string StoreTileBoostStreaksProductId = "tile_boost_streaks";
    public const string StoreTileFreezeProductId = "tile_freeze_product";
    public const string StoreSuperAbilityProductId = "super_ability_id";
    public const string StorePostMoveSuperAbilityProductId = "post_move_super_ability_id";
    public const string StoreForesightPowerupProductId = "lxo3_foresight_powerup";
    public const string StorePostMovePowerfulTileProductId = "post_move_powerful_type_id";
    public const string StorePostMoveFireTileProductId = "post_move_fire_type_id";
    /// <summary>
    /// A price in this product is compared with CoinBalance, and a price in another product with
    /// its remaining uses. IsReadyForIAP looks for a package that contains it.
    /// </summary>
    public const string StoreCoinProductId = "lxo2_store_iap_coin";
    public const string DailyLoginBonusCoinProductId = "lxo3_daily_login_bonus_coin";
    public const string MysteryBoxCoinProductId = "mystery_box_coin";
    public const string WatchToEarnCoinReward = "watch_to_earn_coin_reward";
    /// <summary>
    /// UpdatePackage gives this package and PowerUpBundlePackageId a fixed place in the store. It
    /// compares whole ids, so the webstore variant isn't moved.
    /// </summary>
    public const string NoAdsBundlePackageId = "lxo3_bundle_ads_free";
    public const string PowerUpBundlePackageId = "lxo3_bundle_powerup";
    public const string WebstoreNoAdsBundlePackageId = "lxo3_bundle_ads_free_webstore";
    public const string StoreCustomTilePrefix = "tileset_";
    /// <summary>
    /// Has the prefix of the tile styles without being one, which is why IsProductCustomTile names
    /// it as an exception.
    /// </summary>
    public const string ProductIdTilesetCompleted = "tileset_completed";
    public const string CollectionsCoinPrefix = "collection_token";
    public const string StoreProfileFramePrefix = "profile_frame";
    public const string StoreCooldownPrefix = "lxo3_package_cooldown";
    public const string WordStrengthMeterFreeVariantProductId = "word_strength_meter_free";
    public const string StoreTempNoAdsProductId = "lxo2_ads_free_item_expiring";
    public const string StoreStickerPrefix = "sticker";
    public const string SoloChallengeTokenProductId = "solo_challenge_token";
    public const string RewardsPassPremiumPassPrefix = "lxo_vip_pass";
    public const string RewardsPassPremiumPassPlusSuffix = "_plus";
    /// <summary>
    /// Doesn't end with _plus, so an id with this ending passes IsProductRewardsPassPremium but not
    /// IsProductRewardsPassPremiumPlus.
    /// </summary>
    public const string RewardsPassPremiumPassPlusUpgradeSuffix = "_plus_upgrade";
    public const string RewardsPassSeasonalAdsFreeId = "season_pass_ads_free";
    public const string SeasonPassPackages = "lxo_season_pass_";
    /// <summary>
    /// IsProductTimedPowerup finds this anywhere in an id, not just at its end.
    /// </summary>
    public const string TimedPowerupProductIdSuffix = "timed_powerup";
    public const string HeatMapTimedProductId = "mystery_box_heat_map_timed_powerup";
    public const string SwapPlusTimedProductId = "tile_swap_plus_timed_powerup";
    public const string WordFinderTimedProductId = "word_finder_timed_powerup";
    public const string HindsightTimedProductId = "hindsight_timed_powerup";
    public const string WordSearchHintProductId = "word_search_hint_product";
    /// <summary>
    /// UpdatePackage leaves out lines with this id, so they don't get into a package's
    /// PackageProducts.
    /// </summary>
    public const string StoreHider = "lxo_store_hider";
    public const string PGLDooberProductId = "personal_points_doober_coin_product";
    public const string GuildsCoin = "clubs_coin";
    public const string GuildsTrophy = "lxo3_club_trophies";
    public const string LexaCoin = "lexa_coin";
    public const string CrosswordsWordRevealPowerupProductId = "word_reveal_powerup";
    public const string CrosswordsSeeWrongPowerupProductId = "see_wrong_powerup";
    public const string CrosswordsLetterRevealPowerupProductId = "letter_reveal_powerup";
    public const string QuickPlayEventsEnergyProductId = "lxo3_qpe_energy";
    public const string SoloSeriesEnergyProductId = "lxo_solo_series_energy";
    public const string SeasonKeyProductId = "season_key";
    public const string ProfileFrameIdentifier = "lxo2_profile_frame_";
    public const string InitialGrantFtueSoloSeriesEnergyPackage = "lxo3_solo_series_energy_over_cap_ftue";
    public const string InitialGrantFtueSoloSeriesEnergyFlag = "lxo3_solo_series_energy_ftue_flag";
    public const string EnableBannerAdsForPermanentNoAdsProductId = "lxo3_enable_banner_ads_for_coins_product";
    public const string EnableBannerAdsForPermanentNoAdsPackageId = "lxo3_enable_banner_ads_for_coins_package";
    public const string RefundedProductSuffix = "_refunded";
    /// <summary>
    /// The zzz writes the offset from UTC with its sign, hours and minutes, such as +02:00. A colon
    /// in a .NET date format stands for the time separator of the culture, so format and parse with
    /// the invariant one.
    /// </summary>
    public const string ExpiresAtDateStringFormat = "yyyy-MM-ddTHH:mm:sszzz";
    public const string CreatedAtDateStringFormat = ExpiresAtDateStringFormat;

    /// <summary>
    /// IsPowerUpProduct takes these as beginnings, so a longer id that starts with one of them
    /// counts too.
    /// </summary>
    private static readonly string[] PowerupProductIds =
    [
        StoreHindsightProductId,
        StoreHeatMapProductId,
        StoreSwapPlusProductId,
        StoreWordFinderProductId,
        StoreTileBoostPowerupProductId,
        StoreTileFreezeProductId,
    ];

    /// <summary>
    /// Full ids stand here beside real prefixes, and IsProductSupported treats them alike: sticker
    /// lets in each id that starts so, and season_key lets in season_key_2 as well. A short new
    /// entry can therefore admit more than was meant.
    /// </summary>
    private static readonly string[] SupportedProductIdPrefixes =
    [
        StoreHindsightProductId,
        StoreHeatMapProductId,
        StoreSwapPlusProductId,
        StoreWordFinderProductId,
        StoreTileBoostPowerupProductId,
        StoreCoinProductId,
        StoreProfileFramePrefix,
        StoreCustomTilePrefix,
        StoreCooldownPrefix,
        CollectionsCoinPrefix,
        StoreTempNoAdsProductId,
        StoreStickerPrefix,
        SoloChallengeTokenProductId,
        RewardsPassPremiumPassPrefix,
        RewardsPassSeasonalAdsFreeId,
        SeasonKeyProductId,
        StoreTileFreezeProductId,
    ];

    /// <summary>
    /// Compared as whole ids, unlike PowerupProductIds. The foresight helper isn't in that list, so
    /// IsPowerUpProduct is false for it.
    /// </summary>
    private static readonly FrozenSet<string> GuildsDailyPuzzlePowerupProductIds = [StoreForesightPowerupProductId];

    /// <summary>
    /// Whole ids, case included. IsProductSupported accepts them through this set, so they need no
    /// entry among the prefixes.
    /// </summary>
    private static readonly FrozenSet<string> PermanentNoAdsProducts =
    [
        "lxo3_iap_no_third_party_ads",
        "lxo3_grandfathered_no_ads_product",
        "lxo2_iap_no_third_party_ads",
        "lxo_no_ads",
        "no_ads_ios",
        "no_ads_android",
        "no_ads_ipad",
        "word_strength_unlimited",
        "tile_bag_unlimited",
        "no_third_party_ads",
    ];

    /// <summary>
    /// Whole ids here too. An id that merely begins with StoreTempNoAdsProductId is supported by
    /// its prefix, but IsProductNoAds doesn't count it.
    /// </summary>
    private static readonly FrozenSet<string> TemporaryNoAdsProducts =
    [
        StoreTempNoAdsProductId,
        "limited_no_ads_reward",
        "no_ads_10_mins",
        "nlxo_fb_no_ads_999",
        "no_ads_7d_mkt_clubs",
        "no_ads_90_days",
    ];

    /// <summary>
    /// Kept apart from the sets above: IsProductNoAds is false for what stands here, so who cares
    /// about banners has to ask IsProductTemporaryNoBannerAds as well.
    /// </summary>
    private static readonly FrozenSet<string> TemporaryNoBannerAdsProducts = ["lxo3_banner_ads_free_item_expiring"];

    /// <summary>The helper that a goal asks for, by the number that it is given in goals.</summary>
    public static IReadOnlyDictionary<string, string> PowerupProductIdentifiers => GoalHelpers.Products;

    public static bool IsProductCustomTile(string productId) =>
        Begins(productId, StoreCustomTilePrefix) && productId != ProductIdTilesetCompleted;

    /// <returns>The first tile style in the package whose tiles move; none without one.</returns>
    public static string? GetDeluxeTileStyleProductIdFromPackage(PackageModel? package) =>
        package
            ?.PackageProducts.Select(static line => line.ProductIdentifier)
            .FirstOrDefault(static id => CustomTileExtensions.IsDeluxeTileset(id));

    public static bool IsProductCooldown(string productId) => Begins(productId, StoreCooldownPrefix);

    public static bool IsProductTimedPowerup(string productId) =>
        productId.Contains(TimedPowerupProductIdSuffix, StringComparison.Ordinal);

    public static bool IsProductCustomProfileFrame(string productId) => Begins(productId, StoreProfileFramePrefix);

    public static bool IsProductCollectionCoin(string productId) => Begins(productId, CollectionsCoinPrefix);

    public static bool IsProductRewardsPassPremium(string productId) => Begins(productId, RewardsPassPremiumPassPrefix);

    /// <summary>
    /// Needs both the beginning and the end: lxo_vip_pass_3_plus passes, while lxo_vip_pass_3 and
    /// lxo_vip_pass_3_plus_upgrade are premium only.
    /// </summary>
    public static bool IsProductRewardsPassPremiumPlus(string productId) =>
        IsProductRewardsPassPremium(productId)
        && productId.EndsWith(RewardsPassPremiumPassPlusSuffix, StringComparison.Ordinal);

    public static bool IsProductRewardsPassPackage(string productId) => Begins(productId, SeasonPassPackages);

    public static bool IsPowerUpProduct(string productId) =>
        Array.Exists(PowerupProductIds, helper => Begins(productId, helper));

    public static bool IsProductDailyPuzzlePowerup(string productId) =>
        GuildsDailyPuzzlePowerupProductIds.Contains(productId);

    /// <summary>
    /// True for lasting and for passing freedom from ads. Where the difference counts, ask
    /// IsProductPermanentNoAds.
    /// </summary>
    public static bool IsProductNoAds(string productId) =>
        IsProductPermanentNoAds(productId) || TemporaryNoAdsProducts.Contains(productId);

    public static bool IsProductPermanentNoAds(string productId) => PermanentNoAdsProducts.Contains(productId);

    public static bool IsProductTemporaryNoBannerAds(string productId) =>
        TemporaryNoBannerAdsProducts.Contains(productId);

    /// <summary>Whether it is money of the game, which the balance counts.</summary>
    public bool IsProductCoinType(string productId) => _config.CurrentConfiguration.CoinProducts.Contains(productId);

    /// <summary>
    /// A product that the model doesn't know gives null, which equals no type, so the answer is
    /// false.
    /// </summary>
    public bool IsProductOfType(string productId, CoinProductType type) =>
        GetCoinProductModel(productId)?.ProductType.Value == type;

    /// <summary>Whether this version of the game knows what to do with it.</summary>
    public bool IsProductSupported(string? productId)
    {
        // Tested first because Begins would throw on null.
        if (string.IsNullOrEmpty(productId))
        {
            Log<EconomyManager>.Warn("IsProductSupported was passed an empty or null product id.");
            return false;
        }
        // The experiment outranks the lists: while it is off, tile_boost_powerup is unsupported
        // although it stands among the prefixes. Any other id needs only one match, in the
        // permanent set or by its beginning.
        return (productId != StoreTileBoostPowerupProductId || AreTileBoostsOn)
            && (
                IsProductPermanentNoAds(productId)
                || Array.Exists(SupportedProductIdPrefixes, prefix => Begins(productId, prefix))
            );
    }

    /// <summary>
    /// Asked anew at each use, so a change of the experiment takes effect without a restart of this
    /// class.
    /// </summary>
    private bool AreTileBoostsOn => _experiments.IsOn(ExvoOptimizations.TileBoostPowerup);

    /// <summary>
    /// Ordinal, so case counts and the language of the device doesn't: Tileset_1 is no tile style.
    /// The id must not be null.
    /// </summary>
    private static bool Begins(string productId, string prefix) =>
        productId.StartsWith(prefix, StringComparison.Ordinal);
}
