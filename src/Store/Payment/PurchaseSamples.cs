using Lexaloo.Common.Observables;

namespace Lexaloo.Store;

internal static class PurchaseSamples
{
    [Sample]
    public static async Task Sheet(ModelRoot root)
    {
        await root.EconomyManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        _ = new PurchaseSheet().Confirm("com.brisko.lexa3.coin.550", DollarPrice.Write(4.99m));
    }
}
