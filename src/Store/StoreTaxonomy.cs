/*
 * Turns what players do in the store into calls of Counters.Count, and cosmetics they obtain into
 * milestones of the AnalyticsManager. The public methods name the event, and most pass it to a
 * private helper that adds the fields shared by its group: packages, sections, helpers, or one of
 * the two small stores. Balance, game type and solo goal are read from ModelRoot.Instance during
 * the call, so moving a call to before or after a purchase can change what is counted. Nothing is
 * stored between calls.
 */
using Lexaloo.Common.Enumerations;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Store;

/// <summary>What is counted of the store.</summary>
public static class StoreTaxonomy
{
    private const string Currency = "currency";
    private const string QuickHits = "iap_quick_hits";
    private const string MiniStore = "ministore";
    private const string CoinMinistoreNew = "coin_ministore_new";

    /// <summary>How milestones call what players adorn themselves with.</summary>
    private static readonly Dictionary<CoinProductType, string> Cosmetics = new()
    {
        [CoinProductType.Badge] = "badge",
        [CoinProductType.ProfileFrame] = "frame_style",
        [CoinProductType.Sticker] = "sticker",
        [CoinProductType.Tileset] = "tile_style",
    };

    /// <summary>
    /// The balance at the moment of the call, or 0 while there is no ModelRoot.
    /// </summary>
    private static int Balance => ModelRoot.Instance?.EconomyManager.CoinBalance ?? 0;

    /// <summary>
    /// Null without a ModelRoot or without a game on the board, so that each caller can choose its
    /// own substitute: the context in some counts, "Other" in the small store.
    /// </summary>
    private static string? GameType => ModelRoot.Instance?.GameboardManager.GameboardState?.GameType.ToString();

    /// <summary>Of the solo game on the board: the ladder and its goal.</summary>
    private static string SoloGoal =>
        ModelRoot.Instance?.GameboardManager.GameSimulation?.Game
            is GameModel { GameData.SoloChallengeExtraData: { ChallengeSequenceId: { } ladder } goal }
            ? $"{ladder}-{goal.GoalAbsoluteIndex}"
            : "";

    /// <summary>
    /// The numbers in the tab names are fixed words and don't come from the enum's values. A tab
    /// without a name here is still counted, with an empty one.
    /// </summary>
    public static void TrackStoreOpen(string context, StoreTabType tab) =>
        Counters.Count(
            Currency,
            context,
            tab switch
            {
                StoreTabType.Coins => "tab_3",
                StoreTabType.PowerUps => "tab_1",
                StoreTabType.Premiums => "tab_2",
                _ => "",
            },
            "view",
            "not_badged",
            value: 0
        );

    /// <summary>
    /// The balance travels as text in the family field, written the same way in every language of
    /// the device.
    /// </summary>
    public static void TrackStorePackageSelect(string context, string packageId) =>
        TrackPackage(context, packageId, "select_package", ToStringInvariant(Balance));

    public static void TrackStorePackageBuy(string context, string packageId) =>
        TrackPackage(context, packageId, "confirm_buy", ToStringInvariant(Balance));

    public static void TrackStorePackageBuyCancelled(string context, string packageId) =>
        TrackPackage(context, packageId, "confirm_not_now", ToStringInvariant(Balance));

    /// <summary>
    /// Leaves family and genus null, unlike the other package counts, which send the balance.
    /// </summary>
    public static void TrackStoreOutOfCoins(string context, string packageId) =>
        TrackPackage(context, packageId, "out_of_coins");

    /// <summary>
    /// The last field is the game type only while the player is on the gameboard's route. On other
    /// routes it is the context, even if a game is still on the board, and the context also steps
    /// in when the route is right but no game is known.
    /// </summary>
    public static void TrackPurchaseSuccess(string context, string packageId) =>
        TrackPackage(
            context,
            packageId,
            "success",
            ToStringInvariant(Balance),
            ModelRoot.Instance?.NavigationManager.IsOnGameboardRoute == true ? GameType ?? context : context
        );

    /// <summary>The link to an offer stands in its dialog.</summary>
    public static void TrackLinkedOfferBuy(string packageId)
    {
        // The dialog's identifier is one of the fields, so an unknown offer, or one without a
        // dialog, is not counted.
        if (ModelRoot.Instance?.OffersManager.GetOffer(packageId)?.InAppDialog is { } dialog)
            Counters.Count("offers_iad", "buy", "popup", dialog.Identifier, packageId);
    }

    /// <summary>Each thing in it with which the player adorns himself.</summary>
    public static void TrackCosmeticsObtained(PackageModel package)
    {
        // The kind of package decides the method: a profile frame from an IsIap package becomes
        // "frame_style-purchased", from another package "frame_style-completed".
        foreach (var line in package.PackageProducts.TakeWhile(static line => line.Quantity > 0))
            TrackCosmeticObtained(line.Product, package.IsIap ? "purchased" : "completed");
    }

    /// <param name="method">"earned", "collection", "purchased" or "completed".</param>
    public static void TrackCosmeticObtained(CoinProductModel? product, string method)
    {
        // A null product, or one whose type is not in Cosmetics, is passed over, so callers
        // needn't check first. An earned sticker gives the milestone "sticker-earned" together
        // with its product identifier.
        if (product is not null && Cosmetics.TryGetValue(product.ProductType.Value, out var name))
            ModelRoot
                .Instance?.Find<AnalyticsManager>()
                ?.LogMilestoneEvent($"{name}-{method}", product.ProductIdentifier);
    }

    /// <summary>
    /// A player who cancels has met no error, so that case is filed under "info" and the others
    /// under "error". The name of the enum member is sent as it stands, so renaming a member
    /// changes what is counted.
    /// </summary>
    public static void TrackPurchaseError(string context, string packageId, PurchasePackageError error) =>
        TrackPackage(
            context,
            packageId,
            error == PurchasePackageError.UserCancelled ? "info" : "error",
            ToStringInvariant(Balance),
            error.ToString()
        );

    /// <summary>
    /// This count and the two after it differ only in their first word. TrackSection adds the
    /// section and the balance.
    /// </summary>
    public static void TrackOptimizedInfoButtonClicked(StoreSectionType section, string packageId) =>
        TrackSection("info", section, packageId);

    public static void TrackOptimizedBuyButtonClicked(StoreSectionType section, string packageId) =>
        TrackSection("buy", section, packageId);

    public static void TrackOptimizedPackageView(StoreSectionType section, string packageId) =>
        TrackSection("view", section, packageId);

    /// <summary>The larger season's pass.</summary>
    public static void TrackPPRPCardClick() => Counters.Count(QuickHits, "buy", "store_tab_opt", "rpp");

    public static void TrackRemovePowerupUIView() => TrackHelpers("view");

    public static void TrackRemovePowerupUICTA() => TrackHelpers("click");

    /// <param name="context">What the player wanted to do.</param>
    public static void TrackMinistoreViewed(string productId, string context) =>
        TrackMiniStore("view", productId, context);

    /// <inheritdoc cref="TrackMinistoreViewed"/>
    public static void TrackMinistoreBuyClicked(string productId, int quantity, string context) =>
        TrackMiniStore("click", productId, context, ToStringInvariant(quantity));

    /// <inheritdoc cref="TrackMinistoreViewed"/>
    public static void TrackMinistoreClosed(string productId, string context) =>
        TrackMiniStore("close", productId, context);

    /// <param name="source">Why the player is there: "gb_coin_wallet" or "out_of_coins".</param>
    public static void TrackCoinMinistoreViewed(string source, string context) =>
        TrackCoinMinistore("view", source, context);

    /// <inheritdoc cref="TrackCoinMinistoreViewed"/>
    public static void TrackCoinMinistoreClose(string source, string context) =>
        TrackCoinMinistore("close", source, context);

    /// <param name="type">What was bought: "coin_pack" or "bundle_offer".</param>
    public static void TrackCoinMinistoreBuyClick(string type, string name, int coins) =>
        Counters.Count(QuickHits, "buy", CoinMinistoreNew, type, name, ToStringInvariant(coins), value: Balance);

    /// <summary>
    /// Carries neither source nor game, only the balance.
    /// </summary>
    public static void TrackCoinMinistoreCTAClick() =>
        Counters.Count(QuickHits, "click", CoinMinistoreNew, "full_store_deeplink", value: Balance);

    /// <summary>
    /// Here clazz says what happened to the package. The solo goal goes along as attribute: ladder
    /// 12 with goal index 3 gives "12-3", and it is empty when no such solo game is on the board.
    /// </summary>
    private static void TrackPackage(
        string context,
        string packageId,
        string clazz,
        string? family = null,
        string? genus = null
    ) => Counters.Count(Currency, context, packageId, clazz, family, genus, attribute: SoloGoal);

    /// <summary>
    /// Sends the string value attached to the section, not the name of its enum member.
    /// </summary>
    private static void TrackSection(string kingdom, StoreSectionType section, string packageId) =>
        Counters.Count(QuickHits, kingdom, "store_tab_opt", section.GetEnumStringValue(), packageId, value: Balance);

    private static void TrackHelpers(string kingdom) =>
        Counters.Count(QuickHits, kingdom, "remove_boost_ui", "new_store_tab", value: Balance);

    /// <summary>
    /// The game type wins over the context, which is sent only when no game is on the board.
    /// </summary>
    private static void TrackCoinMinistore(string kingdom, string source, string context) =>
        Counters.Count(QuickHits, kingdom, CoinMinistoreNew, source, GameType ?? context, value: Balance);

    /// <summary>Clubs boost their trophies without a game.</summary>
    private static void TrackMiniStore(string kingdom, string productId, string context, string family = "")
    {
        // The context only picks the branch. A club's boost has no game to name, so it goes to the
        // quick hits with fixed words and the club's id as attribute, which is null if no club is
        // known. The other branch names the game on the board.
        if (context == "guilds_trophy_boost")
            Counters.Count(
                QuickHits,
                kingdom,
                productId,
                "out_of_coin",
                "trophy_boost",
                value: Balance,
                attribute: ModelRoot.Instance?.Find<IMiniStoreClubs>()?.CurrentGuildId?.ToString()
            );
        else
            Counters.Count(MiniStore, kingdom, productId, GameType ?? "Other", family, value: Balance);
    }
}
