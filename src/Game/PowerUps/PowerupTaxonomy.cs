using System.Globalization;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What is counted of helpers.</summary>
public static class PowerupTaxonomy
{
    private const string QuickHits = "iap_quick_hits";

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
        if (ModelRoot.Instance is not { } root || root.Find<IAnalyticsManager>() is not { } analytics)
            return;
        var coins = priorCoinBalance.ToString(CultureInfo.InvariantCulture);
        var most = root.PowerupManager.GetMaxPowerupUIQuantity().ToString(CultureInfo.InvariantCulture);
        analytics.LogCounterEvent(
            QuickHits,
            isPlus ? null : priorPowerUpBalance,
            kingdom: "use",
            phylum: isSoChal ? "power_ups_sochal" : "power_ups",
            family: GetPowerUpType(type, isPlus),
            genus: coins,
            attribute: most
        );
        if (wasInstantBuy)
            analytics.LogCounterEvent(
                QuickHits,
                priorCoinBalance,
                kingdom: "buy",
                phylum: "boost_ministore_new",
                clazz: isSoChal ? "instant_use_sochal" : "instant_use",
                family: GetPowerUpType(type, isPlus),
                genus: coins,
                attribute: most
            );
    }
}
