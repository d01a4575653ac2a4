using Lexaloo.Common.Observables;

namespace Lexaloo.Store;

internal static class NoAdsSamples
{
    [Sample]
    public static async Task QuietDays(ModelRoot root)
    {
        await root.AfterAdOffersUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        root.DialogManager.SpawnDialogWithData<AfterAdOffersInAppPurchaseViewModel>(
            "quiet_days",
            root.EconomyManager.GetPackageModel("lxo3_ads_free_iap_1")
        );
    }
}
