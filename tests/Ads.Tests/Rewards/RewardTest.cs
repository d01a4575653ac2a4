/*
 * Follows a reward from the credit that a creative reports to the server's answer to
 * completeActivity. The constructor offers a rewarded slot with claim data and collects in
 * _rewards the value of each validated answer, null where it holds no reward. The tests show the
 * ad, act as the player through Earn, PressClose and Answer, move time with Pass and count the
 * requests. Until a test scripts an answer for completeActivity, the server is silent there.
 */
namespace Lexaloo.Tests.Ads;

public sealed class RewardTest : IDisposable
{
    private const string Slot = """
        "type": "rewarded", "interstitialCloseDelay": 10, "w2eRewards": [{"type": "coins", "value": "5"}],
        "w2eRewardClaim": "claim", "w2eRewardClaimSignature": "signed", "w2eProviderPayload": "payload",
        "w2eProviderPayloadSignature": "too"
        """;
    private const string Granted = """{"reward": {"type": "coins", "value": "5"}}""";

    private readonly AdBench _bench = new();
    private readonly List<string?> _rewards = [];

    public RewardTest()
    {
        _bench.Web.Offer(Slot, "");
        _bench.Factory.IncentivizedCreditQueue.Validated += (_, answer) => _rewards.Add(answer.Reward?.Value);
    }

    [Fact]
    public void Who_leaves_early_is_asked()
    {
        using var ad = _bench.Listen(_bench.Factory.CreateRewardedAd("slot"));
        ad.Show("store");
        var container = _bench.Layer.Containers.Single();
        // This is as long as the slot's interstitialCloseDelay.
        _bench.Pass(10);
        container.PressClose();
        // Pressing close opens one dialog and hides the ad while the question stands. The answer
        // false brings the ad back, and true ends it.
        Assert.Equal((1, false), (_bench.Layer.Dialogs, _bench.Layer.Shown.IsVisible));
        _bench.Layer.Answer!(false);
        Assert.True(_bench.Layer.Shown.IsVisible);

        container.PressClose();
        // Each question sets a new Answer, so it has to be read again after the second press.
        _bench.Layer.Answer!(true);

        Assert.Equal("AdDismissed", _bench.Events[^1]);
        Assert.Empty(_bench.Web.BodiesOf("completeActivity"));
    }

    [Fact]
    public void A_reward_is_given_once()
    {
        _bench.Web.Answers["completeActivity"] = () => Granted;
        using var ad = _bench.Listen(_bench.Factory.CreateRewardedAd("slot"));
        ad.Show("store");
        _bench.Layer.Shown.Earn();
        // A second credit for the same ad must not lead to a second request.
        _bench.Layer.Shown.Earn();
        _bench.Pass(10);
        _bench.Layer.Containers.Single().PressClose();

        Assert.Equal("AdDismissed with credit", _bench.Events[^1]);
        Assert.Equal(["5"], _rewards);
        // A start asks again for claims that are still owed, as the next test shows, so a single
        // request after it proves that this one is settled.
        _bench.Factory.Start();
        _bench.Pass(1000);
        Assert.Single(_bench.Web.BodiesOf("completeActivity"));
    }

    [Fact]
    public void What_is_owed_outlives_the_app()
    {
        using (var ad = _bench.Factory.CreateRewardedAd("slot"))
        {
            ad.Show("store");
            _bench.Layer.Shown.Earn();
        }
        // No answer is scripted yet, so the claim is still open when the first app ends.
        _bench.Dispose();
        // Skip(asked) passes over as many requests as the first player made, so that only further
        // ones would fail the check.
        var asked = _bench.Web.BodiesOf("completeActivity").Count();

        // Somebody else plays in between.
        using var other = new AdBench(killed: _bench, player: "8");
        other.Factory.Start();
        other.Pass(1000);
        Assert.Empty(other.Web.BodiesOf("completeActivity").Skip(asked));

        // No player is named, just as for _bench, so the one who earned the reward is back.
        using var next = new AdBench(killed: _bench);
        next.Web.Answers["completeActivity"] = () => Granted;
        next.Factory.IncentivizedCreditQueue.Validated += (_, answer) => _rewards.Add(answer.Reward?.Value);
        next.Factory.Start();

        // No time passes after Start, so the claim must be sent and validated within that call.
        Assert.Equal("5", _rewards[^1]);
        var payload = (Dictionary<string, object?>)next.Web.BodiesOf("completeActivity").Last()["activityPayload"]!;
        // The claim comes from the slot, the surface from Show and i1 from the first ad offered,
        // although this bench has shown no ad itself.
        Assert.Equal(
            ("claim", "store", "i1"),
            (payload["w2eRewardClaim"], payload["surfaceName"], payload["impressionId"])
        );
    }

    [Fact]
    public void A_reward_comes_also_after_hours_without_a_connection()
    {
        _bench.Factory.Start();
        using var ad = _bench.Factory.CreateRewardedAd("slot");
        ad.Show("store");
        _bench.Layer.Shown.Earn();
        _bench.Pass(3 * 3600);
        Assert.DoesNotContain("5", _rewards);

        _bench.Web.Answers["completeActivity"] = () => Granted;
        // Three hours of silence don't use up the claim, and the next try comes within these 301
        // seconds.
        _bench.Pass(301);
        Assert.Equal("5", _rewards[^1]);
    }

    /// <summary>
    /// Code 40962 ends the matter after one request. Code 7 is asked about five times within 11
    /// seconds, and a second round of five follows within the next 320, which makes 10.
    /// </summary>
    [Theory]
    [InlineData(40962, 1, 1)]
    [InlineData(7, 5, 10)]
    public void A_refusal_is_final_only_if_the_server_means_it(int code, int asksAtOnce, int asksLater)
    {
        _bench.Web.Answers["completeActivity"] = () => $$"""{"errors": [{"code": {{code}}, "description": "no"}]}""";
        _bench.Factory.Start();
        using var ad = _bench.Factory.CreateRewardedAd("slot");
        ad.Show("store");
        _bench.Layer.Shown.Earn();

        _bench.Pass(11);
        Assert.Equal(asksAtOnce, _bench.Web.BodiesOf("completeActivity").Count());
        _bench.Pass(320);
        Assert.Equal(asksLater, _bench.Web.BodiesOf("completeActivity").Count());
    }

    public void Dispose() => _bench.Dispose();
}
