/*
 * Tests through AdBench how reports are held while offline, repeated while the server is silent
 * and dropped once it refuses them. Each test scripts the answers of the server, lets time pass
 * with Pass and counts the bodies that arrived at a path.
 */
using Brisko.Ads.Engine;

namespace Lexaloo.Tests.Ads;

public sealed class ReportServiceTest : IDisposable
{
    private readonly AdBench _bench = new();

    [Fact]
    public void Reports_wait_for_a_server_that_is_silent()
    {
        _bench.IsOnline = false;
        _bench.Reports.Report(ReportEvent.Make("a", []), shouldFlush: true);
        _bench.Pass(10);
        Assert.Empty(_bench.Web.BodiesOf("report"));

        _bench.IsOnline = true;
        _bench.Web.Answers["report"] = () => null;
        _bench.Pass(3000);
        // A null answer with StatusOfFailures left at 0 means no response at all. Such tries
        // aren't limited to the five that a refused report gets.
        Assert.True(_bench.Web.BodiesOf("report").Count() > 5);

        var before = _bench.Web.BodiesOf("report").Count();
        _bench.Web.Answers["report"] = () => "{}";
        _bench.Pass(1000);
        // One more request succeeds, and nothing is sent again in the rest of the time.
        Assert.Equal(before + 1, _bench.Web.BodiesOf("report").Count());
    }

    [Fact]
    public void Reports_that_are_refused_are_given_up()
    {
        _bench.Web.Answers["report"] = () => null;
        _bench.Web.StatusOfFailures = 500;
        _bench.Reports.Report(ReportEvent.Make("a", []));

        _bench.Pass(3000);

        Assert.Equal(5, _bench.Web.BodiesOf("report").Count());
    }

    [Fact]
    public void No_report_knows_the_players_token()
    {
        var fields = ReportEvent
            .Make("a", new() { ["adSlotName"] = "own" }, new() { AdSlotName = "slot", CPM = 3 })
            .Fields;

        // The adSlotName given by the caller wins over the "slot" of the second argument, and CPM
        // doesn't turn up among the fields.
        Assert.Equal(["adSlotName", "creativeType", "adSlotType", "timestamp", "type"], fields.Keys);
        Assert.Equal("own", fields["adSlotName"]);
    }

    [Fact]
    public void Others_count_a_view_once_each_though_one_of_them_fails()
    {
        string[] addresses = ["https://first/", "file:///etc/hosts", "https://silent/", "http://last/"];
        _bench.Web.Answers["https://first/"] = _bench.Web.Answers["http://last/"] = static () => "{}";

        _bench.Reports.ReportImpression(new() { TrackingUrls = addresses }, "house", "turn", cachedMs: 0);

        // The file address is not asked at all. The silent one is asked once, and its failure
        // doesn't keep the last from being asked.
        Assert.Equal([1, 0, 1, 1], addresses.Select(address => _bench.Web.BodiesOf(address).Count()));
    }

    public void Dispose() => _bench.Dispose();
}
