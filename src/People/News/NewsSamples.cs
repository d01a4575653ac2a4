/*
 * Opens news pages and in-app dialogs on demand, as samples to look at. The pages go through Show,
 * which logs in as a guest, waits for the experiments' data, picks one page from the configuration
 * and spawns its screen. The dialogs are built from values written here, so most need no login;
 * the one with moving tiles does, because it is tied to a package of the shop. Nothing is shared
 * between the samples but the root that each is given.
 */
using Lexaloo.Common.Json;
using Lexaloo.Common.Observables;
using Lexaloo.Store;

namespace Lexaloo.People;

internal static class NewsSamples
{
    [Sample]
    public static Task WhatsNew(ModelRoot root) => Show(root, "whats_new");

    [Sample]
    public static Task Points(ModelRoot root) => Show(root, "points");

    [Sample]
    public static Task SideBySide(ModelRoot root) => Show(root, "side_by_side");

    /// <summary>
    /// Puts a word, a space and a button before the modules that the page already has. The spread
    /// at the end keeps those; a page without modules gets just the three.
    /// </summary>
    [Sample]
    public static Task Word(ModelRoot root) => Show(root, "points", static page => page.Modules = [
                new CommsDefinitionModuleDataModel
                {
                    ModuleId = "word",
                    ModuleType = new(CommsModuleType.CommsDefinitionModule),
                    Word = "quiz",
                },
                new CommsSpacerModuleDataModel
                {
                    ModuleId = "space",
                    ModuleType = new(CommsModuleType.CommsSpacerModule),
                },
                new CommsButtonModuleDataModel
                {
                    ModuleId = "button",
                    ModuleType = new(CommsModuleType.CommsButtonModule),
                    ButtonText = "news_whats_new_button",
                    ButtonColorType = "secondary",
                    FontSize = 22,
                    TextColor = "#8711C1",
                },
                .. page.Modules ?? [],
            ]);

    [Sample]
    public static void Dialog(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<InAppDialogViewModel>(
            new InAppDialogData
            {
                BackgroundImage = "pictures/news/present",
                HeaderText = "news_unopened_present_title",
                MessageText = "news_unopened_present_text",
                CtaButtonText = "news_unopened_present_button",
            }
        );

    [Sample]
    public static void Offer(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<InAppDialogViewModel>(
            new InAppDialogDataBase
            {
                BackgroundImage = "pictures/offers/weekend-scene",
                HeaderText = "offer_weekend_title",
                MessageText = "offer_weekend_text",
                CtaButtonText = "offer_get",
            }
        );

    [Sample]
    public static async Task OfferWithMovingTiles(ModelRoot root)
    {
        // The steps build on each other: the session comes before the guest's login, and the
        // packages and the tiles' data are there before the dialog names a package.
        await root.CustomTilesManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        await root.CustomTilesManager.FetchCustomTilesData(force: true);
        root.InAppDialogUIManager.ShowDialog(
            new InAppDialogDataBase
            {
                Identifier = "sample",
                HeaderText = "Tiles that move",
                MessageText = "The northern lights on each of your tiles.",
                CtaButtonText = "Get them",
            },
            new OfferModel(new() { PackageIdentifier = "tileset_deluxe_aurora" })
        );
    }

    [Sample]
    public static void ByMail(ModelRoot root) => root.DialogManager.SpawnDialogWithData<EmailOptInDialogViewModel>();

    private static async Task Show(ModelRoot root, string page, Action<CommsCenterScreenDataModel>? change = null)
    {
        // The value is dropped: the property is read only for what its getter does.
        _ = root.CommsCenterUIManager;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        // The configuration is read from the network's data, so the read below has to stay behind
        // this wait.
        await root.ExvoManager.WhenNetworkDataAvailable;
        var entries = root
            .ExvoManager.GetOptimization(ExvoOptimizations.CommsCenter)!
            .GetJSONVariable<CommsCenterEntryDataModel[]>("configuration", LexaJsonSerializer.ServerResponseSettings)!;
        // The page is found by its FeatureId. One that the configuration lacks ends in a
        // NullReferenceException here, before a dialog is spawned.
        var shown = Array.Find(entries, entry => entry.FeatureId == page)!.CommsScreenConfig!;
        // Changes come before the dialog is spawned, since its parameters take this very object.
        change?.Invoke(shown);
        root.DialogManager.SpawnDialogWithData<CommsCenterScreenViewModel>(
            new CommsCenterScreenNavigationRouteParameters(shown)
        );
    }
}
