/*
 * Puts the store's screens and dialogs on display, one state for each method marked as a sample.
 * Each begins with OpenStore, which signs in as a guest and waits for the packages and their
 * prices, and then shows the panel, spawns a dialog or starts a purchase. That order matters,
 * since the later steps look up packages by their identifiers.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;

namespace Lexaloo.Store;

internal static class StoreSamples
{
    [Sample]
    public static async Task Screen(ModelRoot root)
    {
        await OpenStore(root);
        await ShowPanel(root);
    }

    [Sample]
    public static async Task ScreenAfterBanners(ModelRoot root)
    {
        await OpenStore(root);
        // Set before the panel is shown, so that the panel is built with the bundles switched on.
        root.ExvoManager.Model.Results["lxo3_store_bundles"] = new(
            "lxo3_store_bundles",
            "sample",
            new Dictionary<string, string> { ["enabled"] = "true", ["bundle_a_enabled"] = "true" }
        );
        // The result was written straight into the dictionary, so this event tells listeners of
        // the change.
        GameEventBus.Instance.Dispatch(OffersUpdatedEvent.Instance);
        await ShowPanel(root);
    }

    [Sample]
    public static async Task MiniStore(ModelRoot root)
    {
        await OpenStore(root);
        root.StoreUIManager.ShowMiniStore("gameboard", "gb_coin_wallet", EconomyManager.StoreCoinProductId, true);
    }

    [Sample]
    public static async Task Bought(ModelRoot root)
    {
        await OpenStore(root);
        root.DialogManager.SpawnDialogWithData<StorePurchaseSuccessDialogViewModel>(
            root.EconomyManager.GetPackageModel("lxo3_offer_weekend")
        );
    }

    [Sample]
    public static async Task Question(ModelRoot root)
    {
        await OpenStore(root);
        var package = root.EconomyManager.GetPackageModel("lxo3_word_finder_1")!;
        // Not awaited, so the sample returns without waiting for the purchase to end.
        _ = root.StoreManager.PurchasePackage(package, "sample");
    }

    [Sample]
    public static async Task QuestionOfPieces(ModelRoot root)
    {
        await OpenStore(root);
        // Awaited, so that the tile styles have been fetched anew before the purchase begins.
        await root.CustomTilesManager.FetchCustomTilesData(force: true);
        _ = root.StoreManager.PurchasePackage(root.EconomyManager.GetPackageModel("tile_style_bundle")!, "sample");
    }

    [Sample]
    public static async Task OutOfCoins(ModelRoot root)
    {
        await OpenStore(root);
        root.DialogManager.SpawnStandardDialog("OutOfCoinsDialog", texts: [("coins", 40)]);
    }

    private static async Task ShowPanel(ModelRoot root)
    {
        var panel = PanelScreen.Show(Content.Load<SceneObject>("store/StorePanel").WaitInPlace()!);
        var tab = root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("StoreHomeTab");
        panel.Get<StoreSectionContainerViewModel>()!.Initialize(tab);
        // The offers' pictures come from the back end.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    private static async Task OpenStore(ModelRoot root)
    {
        await root.StoreUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        // PackageMap is read only after this. Read earlier, it could lack packages, and nobody
        // would wait for their prices.
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        // Without any IsIap package this is done at once.
        await Task.WhenAll(
            root.EconomyManager.PackageMap.Values.Where(static package => package.IsIap)
                .Select(static package => package.WhenLocalizedCost)
        );
        // Now everybody hears of the prices.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
    }
}
