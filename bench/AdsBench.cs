/*
 * Times how soon an ad that has loaded appears, and what a call of ShowInterstitial and a report
 * cost. Run logs in a guest and waits for the ads' SDK, stepping a manual clock by a 60th of a
 * second in each Frame. Show then repeats loading, a timed show and a clean-up for each kind of
 * ad; its load argument starts the loading or listens for it, and returns the action that shows
 * the ad.
 */
using Brisko.Ads.Engine;
using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Game;
using Lexaloo.Store;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>How soon ads appear once they have loaded, and what the others cost.</summary>
internal static class AdsBench
{
    private static readonly int Shows = Measure.Times(21);

    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(new Device("Bench", 375, 812, 160)));
        using var app = new SampleApp();
        var root = ModelRoot.Instance!;
        var manager = root.AdsManager;
        var login = LogIn(root);
        // The login is polled and not awaited, because this loop is what runs the frames
        // meanwhile. DravManager is read only once both are done.
        while (!login.IsCompleted || !manager.IsDravSdkInitialized.Value)
            Frame();
        var ads = manager.DravManager;

        Show("ads: a card that has loaded, on the screen", ads.InterstitialAds, "gallery", Load);
        Show("ads: a scene that has loaded, on the screen", ads.RewardedAds, "scene", Load);
        Show("ads: a banner that has loaded, on the screen", ads.BannerAds, "banner", static (banner, loaded) =>
        {
            banner.AdLoaded += (_, _) => loaded();
            return banner.Show;
        });
        var game = new GameModel();
        Measure.Case("ads: a move after which no card comes", () => manager.ShowInterstitial(game));
        var reports = ads.AdFactory!.ReportService;
        Measure.Case("ads: a report", () => reports.Report(ReportEvent.Make("bench", [])));

        void Show<T>(string name, AdTable<T> table, string slot, Func<T, Action, Action> load)
            where T : class, IDisposable
        {
            var times = new double[Shows];
            for (var i = 0; i < Shows; i++)
            {
                // Each round has a flag of its own, so a late event of an earlier ad can't end
                // this wait.
                var isLoaded = false;
                var show = load(table[slot], () => isLoaded = true);
                while (!isLoaded)
                    Frame();
                // The time covers the call and the one frame after it; waiting for the ad stays
                // outside.
                times[i] = Measure.Once(() =>
                {
                    show();
                    Frame();
                });
                // The screen and the ad in the table both go, so that the next round starts
                // without either.
                stage.Find("AdScreen")?.Destroy();
                table.Destroy(slot);
                Frame();
            }
            Measure.PrintMedian(name, times);
        }

        void Frame()
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
        }
    }

    private static Action Load(InterstitialAd ad, Action loaded)
    {
        ad.AdLoaded += (_, _) => loaded();
        ad.Precache();
        return () => ad.Show("bench");
    }

    private static async Task LogIn(ModelRoot root)
    {
        await root.AdsManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
    }
}
