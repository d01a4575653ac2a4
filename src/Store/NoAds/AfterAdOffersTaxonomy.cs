namespace Lexaloo.Store;

/// <summary>What is counted of offers after a card.</summary>
public static class AfterAdOffersTaxonomy
{
    public static void TrackAfterAdOfferView(string offerId, string packageId) => Count("view", offerId, packageId);

    public static void TrackAfterAdOfferClick(string offerId, string packageId) => Count("click", offerId, packageId);

    public static void TrackAfterAdOfferDismiss(string offerId, string packageId) =>
        Count("dismiss", offerId, packageId);

    public static void TrackAfterAdOfferPurchase(string offerId, string packageId) =>
        Count("purchase", offerId, packageId);

    private static void Count(string phylum, string offerId, string packageId) =>
        Counters.Count("flows", "after_ad_offer", phylum, offerId, "dd_disabled", packageId);
}
