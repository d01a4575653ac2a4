/*
 * Turns events around coins, inventory and store into calls of Counters.Count, with each method
 * fixing the words under which one kind is counted. The methods hold no state and need no order.
 * TrackStateSessionInventory reads the amounts from an EconomyManager and sends each through
 * TrackProductCount.
 */
using System.Globalization;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What is counted of the player's things.</summary>
public static class EconomyTaxonomy
{
    private const string Currency = "currency";
    private const string Inventory = "inventory";

    /// <summary>
    /// A missing status or answer is passed on as null, whereas TrackSpendFailed replaces a missing
    /// status with a word and writes 404 as "hqx_404".
    /// </summary>
    public static void TrackGrantFailed(string packageId, int? status, string? answer) =>
        Counters.Count(Currency, "grant_fail", packageId, genus: answer, value: status);

    /// <param name="status">None without an answer.</param>
    public static void TrackSpendFailed(string productId, int quantity, int? status) =>
        Counters.Count(
            Currency,
            Inventory,
            productId,
            status is null ? "client" : string.Create(CultureInfo.InvariantCulture, $"hqx_{status}"),
            "spend_fail",
            "1",
            value: quantity
        );

    /// <summary>The first ones are a gift.</summary>
    public static void TrackTileBoostPowerupGranted(int count) =>
        Counters.Count(
            "flows",
            "ftue",
            "fast_solo_series",
            EconomyManager.StoreTileBoostPowerupProductId,
            "granted",
            value: count
        );

    /// <summary>The player's coins above the games.</summary>
    public static void TrackHudLexa1CoinsButtonClicked() =>
        Counters.Count("flows", "store", "profile", "clicked", genus: "achievements_on");

    /// <summary>The player wants to see where more coins are.</summary>
    public static void TrackCurrencyHudView() => Counters.Count(Currency, "gameboard", "tab_3", "view");

    /// <summary>
    /// The count goes in as a word, not as the value: 3 becomes "3", in the invariant culture, so
    /// that the text doesn't depend on the device's language.
    /// </summary>
    public static void TrackProductCount(string productId, int count) =>
        Counters.Count(Currency, Inventory, productId, count.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// No frame becomes an empty word, so such sessions are counted as well.
    /// </summary>
    public static void TrackProfileFrameSession(string? frame) =>
        Counters.Count(Currency, "profile_frames", frame ?? "", "session_start");

    /// <summary>What the player has, once a day.</summary>
    internal static void TrackStateSessionInventory(EconomyManager economy)
    {
        // Coins have a balance of their own and aren't read as uses. Products that the player
        // lacks are counted below as 0.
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
