using Lexaloo.Common.Observables;

namespace Lexaloo.Store;

internal static class NoAdsSamples
{
    [Sample]
    public static Task QuietDays(ModelRoot root) => Offer(root, "lxo3_ads_free_iap_1");

    [Sample]
    public static Task AnotherPackage(ModelRoot root) => Offer(root, "lxo3_offer_welcome");

    private static async Task Offer(ModelRoot root, string package)
    {
        await root.AfterAdOffersUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        var offer = root.EconomyManager.GetPackageModel(package)!;
        await offer.WhenLocalizedCost;
        root.DialogManager.SpawnDialogWithData<AfterAdOffersInAppPurchaseViewModel>("quiet_days", offer);
    }
}
