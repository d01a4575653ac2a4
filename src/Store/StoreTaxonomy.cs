using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Game;
using Lexaloo.Ui;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Store;

/// <summary>What is counted of the store.</summary>
public static class StoreTaxonomy
{
    private const string Currency = "currency";
    private const string QuickHits = "iap_quick_hits";
    private const string MiniStore = "ministore";
    private const string CoinMinistoreNew = "coin_ministore_new";

    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    private static int Balance => ModelRoot.Instance?.EconomyManager.CoinBalance ?? 0;

    private static string? GameType => ModelRoot.Instance?.GameboardManager.GameboardState?.GameType.ToString();

    public static void TrackStoreOpen(string context, StoreTabType tab) =>
        Analytics?.LogCounterEvent(
            Currency,
            value: 0,
            kingdom: context,
            phylum: tab switch
            {
                StoreTabType.Coins => "tab_3",
                StoreTabType.PowerUps => "tab_1",
                StoreTabType.Premiums => "tab_2",
                _ => "",
            },
            clazz: "view",
            family: "not_badged"
        );

    public static void TrackStorePackageSelect(string context, string packageId) =>
        TrackPackage(context, packageId, "select_package", ToStringInvariant(Balance));

    public static void TrackStorePackageBuy(string context, string packageId) =>
        TrackPackage(context, packageId, "confirm_buy", ToStringInvariant(Balance));

    public static void TrackStorePackageBuyCancelled(string context, string packageId) =>
        TrackPackage(context, packageId, "confirm_not_now", ToStringInvariant(Balance));

    public static void TrackStoreOutOfCoins(string context, string packageId) =>
        TrackPackage(context, packageId, "out_of_coins");

    public static void TrackPurchaseSuccess(string context, string packageId) =>
        TrackPackage(
            context,
            packageId,
            "success",
            ToStringInvariant(Balance),
            ModelRoot.Instance?.NavigationManager.IsOnGameboardRoute == true ? GameType ?? context : context
        );

    public static void TrackPurchaseError(string context, string packageId, PurchasePackageError error) =>
        TrackPackage(
            context,
            packageId,
            error == PurchasePackageError.UserCancelled ? "info" : "error",
            ToStringInvariant(Balance),
            error.ToString()
        );

    public static void TrackOptimizedInfoButtonClicked(StoreSectionType section, string packageId) =>
        TrackSection("info", section, packageId);

    public static void TrackOptimizedBuyButtonClicked(StoreSectionType section, string packageId) =>
        TrackSection("buy", section, packageId);

    public static void TrackOptimizedPackageView(StoreSectionType section, string packageId) =>
        TrackSection("view", section, packageId);

    public static void TrackRemovePowerupUIView() => TrackHelpers("view");

    public static void TrackRemovePowerupUICTA() => TrackHelpers("click");

    public static void TrackMinistoreViewed(string productId) => TrackMiniStore("view", productId);

    public static void TrackMinistoreBuyClicked(string productId, int quantity) =>
        TrackMiniStore("click", productId, ToStringInvariant(quantity));

    public static void TrackMinistoreClosed(string productId) => TrackMiniStore("close", productId);

    /// <param name="type">What was bought: "coin_pack" or "bundle_offer".</param>
    public static void TrackCoinMinistoreBuyClick(string type, string name, int coins) =>
        Analytics?.LogCounterEvent(QuickHits, Balance, "buy", CoinMinistoreNew, type, name, ToStringInvariant(coins));

    public static void TrackCoinMinistoreCTAClick() =>
        Analytics?.LogCounterEvent(QuickHits, Balance, "click", CoinMinistoreNew, "full_store_deeplink");

    private static void TrackPackage(
        string context,
        string packageId,
        string clazz,
        string? family = null,
        string? genus = null
    ) =>
        Analytics?.LogCounterEvent(
            Currency,
            kingdom: context,
            phylum: packageId,
            clazz: clazz,
            family: family,
            genus: genus,
            attribute: ""
        );

    private static void TrackSection(string kingdom, StoreSectionType section, string packageId) =>
        Analytics?.LogCounterEvent(
            QuickHits,
            Balance,
            kingdom,
            "store_tab_opt",
            section.GetEnumStringValue(),
            packageId
        );

    private static void TrackHelpers(string kingdom) =>
        Analytics?.LogCounterEvent(QuickHits, Balance, kingdom, "remove_boost_ui", "new_store_tab");

    private static void TrackMiniStore(string kingdom, string productId, string family = "") =>
        Analytics?.LogCounterEvent(MiniStore, Balance, kingdom, productId, GameType ?? "Other", family);
}
