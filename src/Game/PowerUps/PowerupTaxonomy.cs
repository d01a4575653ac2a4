/*
 * Counts the use of helpers under names made from the helper's type and whether it is the plus
 * variant. TrackUsedPowerUp counts a use, and counts a purchase as well when the helper was bought
 * on the spot. Both counts take the name from GetPowerUpType and share the coin balance and the
 * maximum quantity.
 */
using Lexaloo.App;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Game;

/// <summary>What is counted of helpers.</summary>
public static class PowerupTaxonomy
{
    private const string QuickHits = "iap_quick_hits";

    /// <summary>
    /// Hindsight, tile boost and tile freeze have one name whatever isPlus says. A type that is not
    /// listed gives an empty text instead of an exception.
    /// </summary>
    public static string GetPowerUpType(PowerupType type, bool isPlus) =>
        (type, isPlus) switch
        {
            (PowerupType.WordRadar, false) => "heat_map",
            (PowerupType.WordRadar, true) => "heat_map_plus",
            (PowerupType.SwapPlus, false) => "swap_plus",
            (PowerupType.SwapPlus, true) => "swap_plus_supercharge",
            (PowerupType.WordClue, false) => "word_finder",
            (PowerupType.WordClue, true) => "word_finder_plus",
            (PowerupType.HindSight, _) => "hindsight",
            (PowerupType.Tileboost, _) => "tile_boost",
            (PowerupType.TileFreeze, _) => "tile_freeze",
            _ => "",
        };

    /// <param name="priorCoinBalance">Before it was bought or used.</param>
    /// <param name="priorPowerUpBalance">None when the player had to buy it.</param>
    public static void TrackUsedPowerUp(
        PowerupType type,
        bool wasInstantBuy,
        bool isPlus,
        bool isSoChal,
        int priorCoinBalance,
        int? priorPowerUpBalance
    )
    {
        var coins = ToStringInvariant(priorCoinBalance);
        var most = ToStringInvariant(ModelRoot.Instance?.PowerupManager.GetMaxPowerupUIQuantity());
        // A plus helper is counted without a stock, even if the caller passed one.
        Counters.Count(
            QuickHits,
            "use",
            isSoChal ? "power_ups_sochal" : "power_ups",
            family: GetPowerUpType(type, isPlus),
            genus: coins,
            value: isPlus ? null : priorPowerUpBalance,
            attribute: most
        );
        // Here the value is the number of coins before the purchase, not the stock of helpers as
        // above.
        if (wasInstantBuy)
            Counters.Count(
                QuickHits,
                "buy",
                "boost_ministore_new",
                isSoChal ? "instant_use_sochal" : "instant_use",
                GetPowerUpType(type, isPlus),
                coins,
                priorCoinBalance,
                most
            );
    }
}
