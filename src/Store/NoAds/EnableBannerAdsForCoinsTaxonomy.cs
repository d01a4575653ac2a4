namespace Lexaloo.Store;

/// <summary>What is counted of coins for banners.</summary>
public static class EnableBannerAdsForCoinsTaxonomy
{
    /// <param name="action">"view", "dismiss" or "enable".</param>
    public static void Track(string action, int coins, EnableBannerAdsOfferSource source) =>
        Counters.Count("banner_ads_for_coins", "offer_dialog", action, $"{coins}", $"{source}");

    /// <summary>The player has let banners back.</summary>
    public static void TrackReEnabledBannerAdsSession() =>
        Counters.Count("session_stats", "banner_ads_for_coins", "enabled");
}
