/*
 * Opens the no-ads dialogs and the banner card as samples, without asking the managers whether
 * they are due. Each sample first waits for its manager and then for Price, which signs in as a
 * guest and returns a package once its localized cost is known.
 */
using Lexaloo.Common.Observables;

namespace Lexaloo.Store;

internal static class NoAdsSamples
{
    [Sample]
    public static Task QuietDays(ModelRoot root) => Offer(root, "lxo3_ads_free_iap_1");

    [Sample]
    public static Task AnotherPackage(ModelRoot root) => Offer(root, "lxo3_offer_welcome");

    [Sample]
    public static async Task QuietDaysForNewPlayers(ModelRoot root)
    {
        await root.NewUserAdsFreePackageUIManager.WhenInitialized;
        // The result isn't needed, only the wait: the dialog gets its package from the manager,
        // which has none until the price is there.
        await Price(root, "lxo3_ads_free_iap_1");
        root.DialogManager.SpawnDialogWithData<NewUserAdsFreeDialogViewModel>();
    }

    /// <summary>In the store, for those who have bought banners away.</summary>
    [Sample]
    public static async Task BannersForCoins(ModelRoot root)
    {
        await root.EnableBannerAdsForCoinsManager.WhenInitialized;
        await Price(root, "lxo3_ads_free_iap_1");
        PanelScreen.ShowCards(("store/BannersForCoins", []));
    }

    private static async Task Offer(ModelRoot root, string package)
    {
        await root.AfterAdOffersUIManager.WhenInitialized;
        root.DialogManager.SpawnDialogWithData<AfterAdOffersInAppPurchaseViewModel>(
            "quiet_days",
            await Price(root, package)
        );
    }

    private static async Task<PackageModel> Price(ModelRoot root, string package)
    {
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        // Looked up only after the packages have been fetched, since before that it could be null.
        var offer = root.EconomyManager.GetPackageModel(package)!;
        await offer.WhenLocalizedCost;
        return offer;
    }
}
