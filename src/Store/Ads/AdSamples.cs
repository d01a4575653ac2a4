/*
 * Opens each kind of ad in the gallery. All samples but Wait go through Begin, which signs in as a
 * guest and waits for the ad SDK before it hands out the factory. The ads are then created and
 * shown by the same engine calls, apart from the menu and the banner room, which only load their
 * screens.
 */
using Brisko.Ads.Engine;
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;

namespace Lexaloo.Store;

/// <summary>Each kind of slot, with ads from the back end.</summary>
internal static class AdSamples
{
    [Sample]
    public static async Task Card(ModelRoot root) => Show((await Begin(root)).CreateInterstitialAd("gallery"));

    [Sample]
    public static async Task Scene(ModelRoot root) => Show((await Begin(root)).CreateRewardedAd("scene"));

    [Sample]
    public static async Task Question(ModelRoot root)
    {
        await Scene(root);
        // Gives the ad screen time to open, since Find has to meet it; closing it then is meant to
        // bring up the question.
        await TaskUtil.Delay(TimeSpan.FromSeconds(4));
        Stage.Current.Find("AdScreen")!.Get<AdScreenViewModel>()!.Close();
    }

    [Sample]
    public static async Task Banner(ModelRoot root) => (await Begin(root)).CreateBannerAd("banner").Show();

    [Sample]
    public static async Task Box(ModelRoot root) =>
        (await Begin(root)).CreateBannerAd("banner", new(AdSize.Medium, BannerPosition.Middle)).Show();

    /// <summary>Each kind of ad, to be driven by hand.</summary>
    [Sample]
    public static async Task Menu(ModelRoot root)
    {
        _ = await Begin(root);
        PanelScreen
            .Show(Content.Load<SceneObject>("store/AdsMenu").WaitInPlace()!)
            .Get<AdsMenuViewModel>()!
            .Initialize();
    }

    /// <summary>As below the result of a game.</summary>
    [Sample]
    public static async Task BannerRoom(ModelRoot root)
    {
        _ = await Begin(root);
        PanelScreen.Show(Content.Load<SceneObject>("store/BannerRoom").WaitInPlace()!);
    }

    /// <summary>
    /// Needs no sign-in, as the layer is made directly, with callbacks that do nothing.
    /// </summary>
    [Sample]
    public static void Wait(ModelRoot root) => new AdLayer(static _ => { }, static () => null).ShowProgressDialog();

    private static async Task<IAdFactory> Begin(ModelRoot root)
    {
        var manager = root.AdsManager;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        // The factory is read only after this, and is taken to be there.
        await manager.IsDravSdkInitialized.WhenValueIsTrueAsync();
        return manager.DravManager.AdFactory!;
    }

    private static void Show(InterstitialAd ad) => ad.Show("gallery");
}
