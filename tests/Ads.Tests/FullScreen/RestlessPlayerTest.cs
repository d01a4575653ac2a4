/*
 * Plays hundreds of shows of a rewarded ad with random taps, failing loads, lost server answers
 * and killed games, then settles the accounts. The constructor scripts the server, and each round
 * calls Show and lets PlayOn act for up to 40 seconds. A kill replaces both _bench and _ad, so
 * neither may be kept in a local across PlayOn. Claims are noted in _earned when the player earns
 * and in _granted when the server hears of them, and at the end both must be equal.
 */
using Brisko.Ads.Engine;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Lexaloo.Tests.Ads;

/// <summary>Somebody who taps at random, while ads fail, answers get lost and the game is killed.</summary>
public sealed class RestlessPlayerTest : IDisposable
{
    private const string Settings = """, "incentivizedCreditRetryLimit": 2016 """;
    private const string Slot = """
        "type": "rewarded", "interstitialCloseDelay": 2, "w2eRewards": [{"type": "coins", "value": "5"}],
        "w2eRewardClaim": "CLAIM", "w2eRewardClaimSignature": "signed", "w2eProviderPayload": "payload",
        "w2eProviderPayloadSignature": "too"
        """;
    /// <summary>
    /// The events that may end a show. They are compared as whole texts, so a dismissal with credit
    /// needs an entry of its own.
    /// </summary>
    private static readonly string[] Ends =
    [
        "AdDismissed",
        "AdDismissed with credit",
        "AdFailedToDisplay",
        "AdSkipped",
    ];

    /// <summary>
    /// The fixed seed makes the draws repeatable, but one more or one fewer call to Next shifts
    /// those that follow.
    /// </summary>
    private readonly Random _chance = new(7);
    private readonly HashSet<string> _earned = [];
    /// <summary>
    /// A set, because the same claim may reach the server again after its answer was lost.
    /// </summary>
    private readonly HashSet<string> _granted = [];
    private bool _isServerSound;
    private AdBench _bench = new(Settings);
    private RewardedAd _ad;

    public RestlessPlayerTest()
    {
        _bench.Web.Offer(Slot, "", "");
        // The scripted answer is taken out before its entry is replaced; read inside the new one,
        // it would call itself without end.
        var offer = _bench.Web.Answers["selectAds"];
        var claims = 0;
        // Each answer that gets through carries a new number as its claim, 1, 2, 3 and so on; a
        // lost one uses up none.
        _bench.Web.Answers["selectAds"] = () => IsLost() ? null : offer()!.Replace("CLAIM", $"{++claims}");
        _bench.Web.Answers["completeActivity"] = Grant;
        _ad = Begin();
    }

    public void Dispose() => _bench.Dispose();

    /// <summary>Each show ends once, the next one works, and what was earned is given.</summary>
    [Theory]
    [InlineData(300)]
    [InlineData(10_000, Explicit = true)]
    public void Nothing_throws_the_ads_off(int shows)
    {
        for (var i = 0; i < shows; i++)
        {
            _bench.Events.Clear();
            _bench.Layer.IsBroken = _chance.Next(10) == 0;
            if (_chance.Next(2) == 0)
                _ad.Precache();
            _ad.Show("test");
            // A killed game leaves its show without an end, so there is nothing to check and the
            // next round starts on the new bench.
            if (!PlayOn())
                continue;
            // An ad still open after the 40 seconds is closed here, so that this show has its end
            // too.
            if (_bench.Layer.Containers is [var left])
                left.Lose();
            Assert.Single(_bench.Events, Ends.Contains);
            Assert.Equal((0, 0), (_bench.Layer.Dialogs, _bench.Layer.Containers.Count));
        }
        // From here on nothing is lost, and the following 1000 seconds give open claims time to be
        // sent again.
        _isServerSound = true;
        _bench.Pass(1000);
        Assert.NotEmpty(_earned);
        Assert.Equal(_earned.Order(), _granted.Order());
    }

    /// <returns>Whether the game lives on.</returns>
    private bool PlayOn()
    {
        for (var second = 0; second < 40; second++)
        {
            _bench.Pass(1);
            if (_bench.Layer.Containers is not [var container])
                continue;
            // Of 20 equal chances one kills the game, one loses the container, three earn, four
            // answer a dialog and one clicks. Without an open dialog those four fall to the
            // default, so close is pressed in 14 cases instead of 10.
            switch (_chance.Next(20))
            {
                case 0:
                    // The new bench is given the killed one. Begin sets up only the layer and the
                    // ad again, as the server is scripted nowhere but in the constructor.
                    _bench = new(Settings, killed: _bench);
                    _ad = Begin();
                    return false;
                case 1:
                    container.Lose();
                    break;
                case < 5:
                    _earned.Add(_bench.Layer.Shown.Item.IncentivizedCredit!.RewardClaim);
                    _bench.Layer.Shown.Earn();
                    break;
                case < 9 when _bench.Layer.Dialogs > 0:
                    _bench.Layer.Answer!(_chance.Next(2) == 0);
                    break;
                case 9:
                    _bench.Layer.Shown.Click();
                    break;
                default:
                    container.PressClose();
                    break;
            }
        }
        return true;
    }

    private RewardedAd Begin()
    {
        _bench.Layer.Load = _ =>
            _chance.Next(4) switch
            {
                0 => Task.FromResult<string?>("broken"),
                1 => new TaskCompletionSource<string?>().Task,
                _ => Task.FromResult<string?>(null),
            };
        _bench.Factory.Start();
        return _bench.Listen(_bench.Factory.CreateRewardedAd("slot"));
    }

    private string? Grant()
    {
        // A request lost on the way leaves no trace in _granted, so the claim has to be sent again
        // to count.
        if (IsLost())
            return null;
        var payload = (Members)_bench.Web.BodiesOf("completeActivity").Last()["activityPayload"]!;
        _granted.Add($"{payload["w2eRewardClaim"]}");
        // The answer may be lost, too.
        return IsLost() ? null : """{"reward": {"type": "coins", "value": "5"}}""";
    }

    /// <summary>
    /// Once the server is sound, the first condition decides and no number is drawn.
    /// </summary>
    private bool IsLost() => !_isServerSound && _chance.Next(4) == 0;
}
