namespace Lexaloo.Store;

/// <summary>What is counted of coins for banners.</summary>
public static class EnableBannerAdsForCoinsTaxonomy
{
    /// <param name="action">"view", "dismiss" or "enable".</param>
    public static void Track(string action, int coins) =>
        Counters.Count("banner_ads_for_coins", "offer_dialog", action, $"{coins}", "Store");
}
