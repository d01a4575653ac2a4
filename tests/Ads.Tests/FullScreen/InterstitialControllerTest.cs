/*
 * Takes full-screen ads through loading, showing, closing, expiry and failure, with time moved by
 * Pass. The server's offer is scripted first; Listen then writes the ad's events into the bench's
 * Events, whose order most tests compare as a whole. Loading is steered by Layer.Load, where a
 * null result means success, a text is an error and a task that never ends is a provider that
 * stays silent. Tests that need other server settings build a bench of their own beside the shared
 * field.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Ads;

public sealed class InterstitialControllerTest : IDisposable
{
    private const string Slot = """ "type": "interstitial", "interstitialCloseDelay": 5 """;

    private readonly AdBench _bench = new();

    [Fact]
    public void An_ad_is_left_when_that_is_allowed()
    {
        _bench.Web.Offer(Slot, "");
        using var ad = _bench.Listen(_bench.Factory.CreateInterstitialAd("slot"));
        ad.Precache();
        Assert.True(ad.Available);

        ad.Show("turn");
        // A second Show while the ad is open must neither open another container nor raise an
        // event, as the list of three events below proves.
        ad.Show("again");
        var container = Assert.Single(_bench.Layer.Containers);
        _bench.Pass(4);
        // After 4 of the 5 seconds of interstitialCloseDelay the press has no effect; the fifth
        // second allows it.
        container.PressClose();
        Assert.Single(_bench.Layer.Containers);
        _bench.Pass(1);
        Assert.True(container.IsCloseAllowed);
        container.PressClose();

        Assert.Equal(["AdLoaded", "AdDisplayed", "AdDismissed"], _bench.Events);
        Assert.Empty(_bench.Layer.Containers);
        Assert.Empty(_bench.Layer.Creatives);
        // The long wait gives a repeated report time to turn up; each kind has to be there exactly
        // once.
        _bench.Pass(300);
        Assert.Single(_bench.Reported, "impression");
        Assert.Single(_bench.Reported, "dismissedAd");
    }

    [Fact]
    public void The_next_ad_is_tried_when_one_fails()
    {
        // Each further argument stands for one item, numbered from 1. Item 1 is made a video, 2
        // fails with an error and 3 never answers, which leaves item 4 to be shown.
        _bench.Web.Offer(Slot, """, "type": "video" """, "", "", "");
        _bench.Layer.Load = static item =>
            item.LineItemId switch
            {
                2 => Task.FromResult<string?>("broken"),
                3 => new TaskCompletionSource<string?>().Task,
                _ => Task.FromResult<string?>(null),
            };
        using var ad = _bench.Listen(_bench.Factory.CreateInterstitialAd("slot"));

        ad.Show("turn");
        Assert.Equal(1, _bench.Layer.Dialogs);
        // Ten seconds are enough for the silent item 3 to be given up; until then the dialog
        // counted above stays open.
        _bench.Pass(10);

        Assert.Equal((4, 0), (_bench.Layer.Shown.Item.LineItemId, _bench.Layer.Dialogs));
        Assert.Single(_bench.Layer.Creatives);
        Assert.Equal(["AdLoaded", "AdDisplayed"], _bench.Events);
    }

    [Fact]
    public void Nobody_waits_longer_than_a_moment()
    {
        _bench.Web.Offer($""" {Slot}, "providerTimeout": 0 """, "");
        var answer = new TaskCompletionSource<string?>();
        _bench.Layer.Load = _ => answer.Task;
        using var ad = _bench.Listen(_bench.Factory.CreateInterstitialAd("slot"));

        ad.Show("turn");
        // The show gives up within these 15 seconds, but the load goes on: its late answer still
        // makes the ad available, without opening it.
        _bench.Pass(15);
        Assert.Equal(["AdFailedToDisplay"], _bench.Events);
        Assert.Equal(0, _bench.Layer.Dialogs);

        // It is there for the next time.
        answer.SetResult(null);
        Assert.True(ad.Available);
        Assert.Empty(_bench.Layer.Containers);
    }

    [Fact]
    public void An_ad_waits_for_an_hour()
    {
        _bench.Web.Offer(Slot, "");
        _bench.Pass(60);
        using var ad = _bench.Factory.CreateInterstitialAd("slot");
        ad.Precache();

        // The limit is inclusive: at exactly 3600 seconds the ad is still good, at 3601 it isn't.
        _bench.Pass(3600);
        Assert.True(ad.Available);
        _bench.Pass(1);
        Assert.False(ad.Available);

        ad.Precache();
        Assert.True(ad.Available);
        // Nobody knows how old it is once the clock was turned back.
        TimeUtil.Clock = new ManualTime();
        Assert.False(ad.Available);
    }

    [Fact]
    public void Where_the_server_wants_it_a_new_ad_comes_after_an_hour()
    {
        using var bench = new AdBench(""", "eagerReloadExpiredAdsEnabled": true """);
        bench.Web.Offer(Slot, "");
        using var ad = bench.Factory.CreateInterstitialAd("slot");
        ad.Precache();
        // One second past the hour the ad has been replaced without a call to Precache, hence the
        // second request. After Dispose the same wait must not cause a third.
        bench.Pass(3601);
        Assert.True(ad.Available);
        Assert.Equal(2, bench.Web.BodiesOf("selectAds").Count());
        ad.Dispose();
        bench.Pass(3601);
        Assert.Equal(2, bench.Web.BodiesOf("selectAds").Count());
    }

    [Fact]
    public void A_tap_leads_away_from_the_ad()
    {
        _bench.Web.Offer(Slot, "");
        using var ad = _bench.Listen(_bench.Factory.CreateInterstitialAd("slot"));
        ad.Show("turn");

        // Nobody presses close, and the close delay of 5 hasn't passed; the click alone dismisses
        // the ad.
        _bench.Layer.Shown.Click();

        Assert.Equal(["AdLoaded", "AdDisplayed", "AdClicked", "AdDismissed"], _bench.Events);
    }

    [Fact]
    public void Some_are_left_out()
    {
        using var bench = new AdBench(""", "interstitialAdFrequency": 0 """);
        bench.Web.Offer(Slot, "");
        using var ad = bench.Listen(bench.Factory.CreateInterstitialAd("slot"));

        ad.Show("turn");

        Assert.Equal(["AdSkipped"], bench.Events);
    }

    [Fact]
    public void The_start_of_the_app_doesnt_wait()
    {
        _bench.Web.Offer(""" "type": "interstitial", "prestitialLoadInterval": 300 """, "");
        using var ad = _bench.Listen(_bench.Factory.CreatePrestitialAd("slot"));
        // With nothing loaded, this Show skips at once instead of waiting for a load. The Show
        // after Precache displays the ad, and the Precache after its end is skipped because the
        // 300 seconds aren't over.
        ad.Show();
        ad.Precache();
        ad.Show();
        _bench.Layer.Containers.Single().Lose();
        ad.Precache();
        Assert.Equal(["AdSkipped", "AdLoaded", "AdDisplayed", "AdDismissed", "AdSkipped"], _bench.Events);

        _bench.Pass(301);
        ad.Precache();
        Assert.True(ad.Available);
    }

    public void Dispose() => _bench.Dispose();
}
