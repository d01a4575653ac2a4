using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Observables;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.Gallery;

internal static class GallerySamples
{
    /// <summary>Until the game is there.</summary>
    [Sample]
    public static void Loading(ModelRoot root) =>
        ShowLoadingScreen().UpdateProgress(LocStartup.LoadingContentTier0, 0.64f);

    /// <summary>The start has stopped.</summary>
    [Sample]
    public static void Offline(ModelRoot root) => ShowLoadingScreen().Show(StartProblem.Offline);

    /// <summary>The disk is full.</summary>
    [Sample]
    public static void NoRoom(ModelRoot root) =>
        ShowLoadingScreen().Show(StartProblem.Of(new OutOfStorageException(400_000_000)));

    /// <summary>What somebody else asks above the game.</summary>
    [Sample]
    public static void Consent(ModelRoot root) => _ = SampleConsentViewModel.Ask(isAllowed: false);

    /// <summary>What the purchase kit does. With a data folder of one's own it also stands being killed.</summary>
    [Sample]
    public static async Task Purchases(ModelRoot root)
    {
        await LogIn(root);
        var scene = DesignScreen.Show(Content.Load<SceneObject>("gallery/Purchases").WaitInPlace()!);
        await scene.Get<SamplePurchasesViewModel>()!.Open();
    }

    /// <summary>Boxes to win and open, also while the connection is cut.</summary>
    [Sample]
    public static async Task Prizes(ModelRoot root)
    {
        await LogIn(root);
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        var scene = DesignScreen.Show(Content.Load<SceneObject>("gallery/Prizes").WaitInPlace()!);
        scene.Get<SamplePrizesViewModel>()!.Initialize();
    }

    /// <summary>What doesn't exist on this machine, with a switch for each.</summary>
    [Sample]
    public static async Task Outside(ModelRoot root)
    {
        // These managers wait for the login.
        _ = (root.Get<QStoreUIManager>(), root.Get<TapjoyOfferwallUIManager>(), root.Get<FacebookFriendsManager>());
        var ads = root.AdsManager;
        await LogIn(root);
        await root.UserManager.WhenCurrentUser;
        await root.ExvoManager.FetchPreAuthLaunchExperiments();
        await root.ExvoManager.FetchPostAuthExperiments();
        await ads.IsDravSdkInitialized.WhenValueIsTrueAsync();
        var scene = DesignScreen.Show(Content.Load<SceneObject>("gallery/Outside").WaitInPlace()!);
        scene.Get<SampleOutsideViewModel>()!.Initialize();
    }

    private static LoadingScreenViewModel ShowLoadingScreen() =>
        Content.Load<SceneObject>("start/Loading").WaitInPlace()!.Clone(null).Get<LoadingScreenViewModel>()!;

    private static async Task LogIn(ModelRoot root)
    {
        await root.EconomyManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.AfterPlenkAuthenticateAsync();
        if (!root.LoginManager.IsLoggedIn.Value)
            await root.LoginManager.LoginAsGuest();
    }
}
