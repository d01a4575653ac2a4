/*
 * Follows banners from creation to disposal on a clock that moves only when a test calls Pass, and
 * looks at what the layer holds after each step. Each test creates its banner from the slot named
 * slot; what the server offers for it is scripted through Web, before creation or, for a late ad,
 * after it. The items count upwards from 1, so LineItemId tells which turn of the rotation is up.
 * xUnit builds the class anew for each test, so no two tests share a bench.
 */
namespace Lexaloo.Tests.Ads;

public sealed class BannerControllerTest : IDisposable
{
    private const string Slot = """ "type": "banner", "rotationInterval": 20 """;

    private readonly AdBench _bench = new();

    [Fact]
    public void Banners_take_turns_without_a_gap()
    {
        _bench.Web.Offer(Slot, "");
        using var banner = _bench.Factory.CreateBannerAd("slot");
        Assert.Single(_bench.Layer.Creatives);
        Assert.Empty(_bench.Layer.Containers);

        banner.Show();
        Assert.Equal(1, _bench.Layer.Shown.Item.LineItemId);
        _bench.Pass(19);
        // The next one waits already.
        Assert.Equal((1, 2), (_bench.Layer.Shown.Item.LineItemId, _bench.Layer.Creatives.Count));
        // The twentieth second completes the rotationInterval of 20, and item 2 takes over.
        _bench.Pass(1);
        Assert.Equal(2, _bench.Layer.Shown.Item.LineItemId);

        banner.Hide();
        Assert.False(_bench.Layer.Shown.IsVisible);
        // Three intervals go by while the banner is hidden; were the rotation still running, the
        // number would have moved past 2.
        _bench.Pass(60);
        Assert.Equal(2, _bench.Layer.Shown.Item.LineItemId);
        banner.Show();
        Assert.True(_bench.Layer.Shown.IsVisible);

        banner.Dispose();
        _bench.Pass(60);
        Assert.Empty(_bench.Layer.Creatives);
        Assert.Empty(_bench.Layer.Containers);
    }

    [Fact]
    public void Whoever_hears_of_a_banner_learns_which_one_it_is()
    {
        _bench.Web.Offer(Slot, "");
        using var banner = _bench.Factory.CreateBannerAd("slot");
        List<string> told = [];
        banner.AdLoaded += (_, args) => told.Add($"{args.LoadedAdDetails?.LineItemId} has loaded");
        banner.AdDisplayed += (_, args) => told.Add($"{args.LoadedAdDetails?.LineItemId} shows");
        banner.Show();
        _bench.Pass(20);
        // Item 1 loaded inside CreateBannerAd, before the handlers were attached, so only its
        // display is heard.
        Assert.Equal(["1 shows", "2 has loaded", "2 shows"], told.Take(3));
    }

    [Fact]
    public void A_banner_comes_late_rather_than_never()
    {
        using var banner = _bench.Factory.CreateBannerAd("slot");
        banner.Show();
        _bench.Pass(60);
        Assert.Empty(_bench.Layer.Containers);

        // Show isn't called again: the wish to be shown has to outlast the time without an answer.
        _bench.Web.Offer(Slot, "");
        _bench.Pass(200);
        Assert.True(_bench.Layer.Shown.IsVisible);

        // It stays while there is no other.
        _bench.Web.Answers.Remove("selectAds");
        _bench.Pass(100);
        Assert.True(_bench.Layer.Shown.IsVisible);
    }

    [Fact]
    public void The_last_banner_stays()
    {
        // Slot is a list of members without braces, so more can be appended. In 200 seconds an
        // interval of 20 would allow ten turns, but the cap ends them at item 3.
        _bench.Web.Offer($""" {Slot}, "rotationCap": 3 """, "");
        using var banner = _bench.Factory.CreateBannerAd("slot");
        banner.Show();

        _bench.Pass(200);

        Assert.Equal(3, _bench.Layer.Shown.Item.LineItemId);
    }

    [Fact]
    public void What_loads_for_nobody_is_dropped()
    {
        _bench.Web.Offer($""" {Slot}, "providerTimeout": 0 """, "");
        var answer = new TaskCompletionSource<string?>();
        _bench.Layer.Load = _ => answer.Task;
        var banner = _bench.Factory.CreateBannerAd("slot");
        banner.Show();
        banner.Dispose();

        // The load ends only after Dispose, so its creative has no owner left and must be released
        // at once.
        answer.SetResult(null);

        Assert.Empty(_bench.Layer.Creatives);
        Assert.Empty(_bench.Layer.Containers);
    }

    public void Dispose() => _bench.Dispose();
}
