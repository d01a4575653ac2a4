using System.Globalization;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What is counted of the player's things.</summary>
public static class EconomyTaxonomy
{
    private const string Currency = "currency";
    private const string Inventory = "inventory";

    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    public static void TrackGrantFailed(string packageId, int? status, string? answer) =>
        Analytics?.LogCounterEvent(Currency, status, kingdom: "grant_fail", phylum: packageId, genus: answer);

    /// <param name="status">None without an answer.</param>
    public static void TrackSpendFailed(string productId, int quantity, int? status) =>
        Analytics?.LogCounterEvent(
            Currency,
            quantity,
            kingdom: Inventory,
            phylum: productId,
            clazz: status is null ? "client" : string.Create(CultureInfo.InvariantCulture, $"hqx_{status}"),
            family: "spend_fail",
            genus: "1"
        );

    /// <summary>The player wants to see where more coins are.</summary>
    public static void TrackCurrencyHudView() =>
        Analytics?.LogCounterEvent(Currency, kingdom: "gameboard", phylum: "tab_3", clazz: "view");

    public static void TrackProductCount(string productId, int count) =>
        Analytics?.LogCounterEvent(
            Currency,
            kingdom: Inventory,
            phylum: productId,
            clazz: count.ToString(CultureInfo.InvariantCulture)
        );

    public static void TrackProfileFrameSession(string? frame) =>
        Analytics?.LogCounterEvent(Currency, kingdom: "profile_frames", phylum: frame ?? "", clazz: "session_start");

    /// <summary>What the player has, once a day.</summary>
    internal static void TrackStateSessionInventory(EconomyManager economy)
    {
        TrackProductCount("coins", economy.CoinBalance);
        foreach (
            var product in (string[])
                [
                    EconomyManager.StoreSwapPlusProductId,
                    EconomyManager.StoreHindsightProductId,
                    EconomyManager.StoreHeatMapProductId,
                    EconomyManager.StoreWordFinderProductId,
                    EconomyManager.StoreTileBoostPowerupProductId,
                ]
        )
            TrackProductCount(product, economy.GetRemainingUses(product));
    }
}
