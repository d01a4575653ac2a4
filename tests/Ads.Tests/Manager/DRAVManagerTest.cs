using Brisko.Ads.Engine;
using Brisko.Core.Platform;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Lexaloo.Tests.Ads;

public sealed class DRAVManagerTest : IDisposable
{
    private const string Engine = """{"type": "uni", "name": "house", "set": 1}""";
    /// <summary>
    /// CONTROLLER is replaced before use, by nothing or by more members that begin with a comma.
    /// The vendor is written with a capital and a trailing blank, yet it must lead to the platform
    /// whose Name is asker. The mapping for a1 makes the player's consent to a1 reach listeners
    /// under the key partner.
    /// </summary>
    private const string Asks = """
        {
            "type": "uni", "name": "house", "cmp_mapping_a1": "partner",
            "cmp_ad_consent": {"cmp_vendor": "Asker ", "cmp_enable": true, "cmp_reprompt": false CONTROLLER}
        }
        """;

    private readonly ManualTime _time = new();
    private readonly InMemoryPreferences _preferences = new();
    private readonly ScriptedAdServer _server = new();
    private readonly StandInLayer _layer = new();
    private readonly StandInDevice _device = new();
    private readonly StandInConsentPlatform _platform = new();
    private readonly List<string> _notices = [];
    private DRAVManager _ads;

    public DRAVManagerTest()
    {
        // Clock and dispatcher are static, so they are set before the manager is built and set
        // anew for each test.
        TimeUtil.Clock = _time;
        TaskUtil.SetThreadDispatcherFactory(static () => new ImmediateThreadDispatcher());
        _ads = Create(_device);
    }

    public void Dispose() => _ads.Dispose();

    /// <summary>
    /// For the type uni the mediator is the name in the answer, whether or not a device layer
    /// exists. The type native needs that layer, and an unknown type refuses the start.
    /// </summary>
    [Theory]
    [InlineData(Engine, false, "house")]
    [InlineData(Engine, true, "house")]
    [InlineData("""{"type": "native"}""", true, "native")]
    [InlineData("""{"type": "native"}""", false, null)]
    [InlineData("""{"type": "another"}""", false, null)]
    public void The_ad_server_says_who_runs_the_ads(string answer, bool hasOwnAds, string? expected)
    {
        _ads = Create(hasOwnAds ? _device : null);
        Assert.Equal(expected is not null, Start(answer));
        Assert.Equal(expected, _ads.InitializedResult?.Mediator);
        Assert.Equal(expected is not null, _ads.IsInitialized);
    }

    [Fact]
    public async Task A_silent_server_refuses_the_start_and_the_next_one_works()
    {
        // Nothing is scripted for getInitConfig here, so the start has to end by itself.
        var start = _ads.InitializeSDKWithDravContext(Player("1"));
        // Going second by second lets a wait that begins in one step run out in a later one.
        for (var second = 0; second < 20; second++)
            _time.Advance(TimeSpan.FromSeconds(1));
        Assert.True(start.IsCompleted);
        Assert.False(await start);
        Assert.True(Start(Engine));
    }

    [Fact]
    public void What_becomes_of_ads_is_heard_until_they_are_destroyed()
    {
        Start(Engine);
        _server.Offer(""" "type": "interstitial", "interstitialCloseDelay": 0 """, "");

        _ads.InterstitialAds["slot"].Show("turn");
        // A close delay of 0 allows the close at once.
        _layer.Containers[0].PressClose();
        Assert.Equal(["Loaded turn i1", "Displayed turn i1", "Dismissed turn i1"], _notices);
        Assert.Equal("i1", _ads.GetLastFullScreenImpression()!.AdImpressionDetails.ImpressionId);

        var ad = _ads.InterstitialAds["slot"];
        ad.Show("turn");
        _notices.Clear();
        // The ad is destroyed while its container is still open; closing that container afterwards
        // must tell nobody, and the same slot then yields a new ad.
        _ads.InterstitialAds.Destroy("slot");
        _layer.Containers[0].PressClose();
        Assert.Empty(_notices);
        Assert.NotSame(ad, _ads.InterstitialAds["slot"]);
    }

    [Theory]
    [InlineData("unidrav_adengine_pendingcredits")]
    [InlineData("fullScreenRevenueData")]
    public void What_is_cut_off_on_the_disk_keeps_no_ad_away(string key)
    {
        Start(Engine);
        _server.Offer(
            """
            "type": "rewarded", "w2eRewards": [{"type": "coins", "value": "5"}], "w2eRewardClaim": "claim",
            "w2eRewardClaimSignature": "signed", "w2eProviderPayload": "payload", "w2eProviderPayloadSignature": "too"
            """,
            ""
        );
        _ads.RewardedAds["slot"].Show("shop");
        _layer.Shown.Earn();
        var whole = _preferences.GetString(key);
        // Without this check an empty text would let the loop below run no turn at all and the
        // test pass.
        Assert.NotEmpty(whole);

        // Each length from 0 to one less than the whole is tried, as if writing had stopped there.
        for (var length = 0; length < whole.Length; length++)
        {
            // The order matters: the old manager goes first, then the cut text is stored, then a
            // new manager starts on the same preferences.
            _ads.Dispose();
            _preferences.SetString(key, whole[..length]);
            _ads = Create(device: null);
            Assert.True(Start(Engine));
            _ = _ads.GetLastFullScreenImpression();
            _ads.RewardedAds["slot"].Show("shop");
            Assert.StartsWith("Displayed", _notices[^1]);
        }
    }

    [Fact]
    public void The_next_player_has_nothing_of_the_last_one()
    {
        Start(Engine);
        var first = _ads.InterstitialAds["slot"];
        _server.Answers["getInitConfig"] = static () => Engine;
        // The same manager changes to another player without being disposed; its ads must be new
        // ones, and the next request must carry the new id.
        _ = _ads.InitializeSDKWithDravContext(Player("2"));
        Assert.NotSame(first, _ads.InterstitialAds["slot"]);
        _ads.InterstitialAds["slot"].Precache();
        var context = (Dictionary<string, object?>)_server.BodiesOf("selectAds").Last()["context"]!;
        Assert.Equal("2", context["alternateUserId.playerId"]);
    }

    /// <summary>
    /// Messages come as JSON or as parts divided by colons, and the number in front or in
    /// objectHashCode picks the ad. In the rewarded dismissal the second part means credit only
    /// when it is 1, so true gives none; in the full-screen one the credit comes last. Too few
    /// parts, broken JSON, the unknown number 99 and an unknown message must all pass without a
    /// notice or an exception.
    /// </summary>
    [Theory]
    [InlineData("OnInterstitialAdLoaded", """{"objectHashCode": "17"}""", "Loaded")]
    [InlineData("OnInterstitialAdDismissed", """{"objectHashCode": "17", "surfaceName": "turn"}""", "Dismissed turn")]
    [InlineData(
        "OnInterstitialAdFailedMemoryThreshold",
        """{"objectHashCode": "17", "stage": "render"}""",
        "FailedToDisplay render"
    )]
    [InlineData("OnRewardedAdDismissed", "18:1:shop:i7", "Dismissed shop i7 with credit")]
    [InlineData("OnRewardedAdDismissed", "18:true:shop:i7", "Dismissed shop i7")]
    [InlineData("OnRewardedAdFailedMemoryThreshold", "18:render:shop", "FailedToDisplay shop render")]
    [InlineData("OnDAPIconClicked", "19:home", "IconClicked home")]
    [InlineData("OnFullScreenAdDismissed", "19:home:1", "Dismissed home with credit")]
    [InlineData("OnRewardedAdDismissed", "18:1", null)]
    [InlineData("OnInterstitialAdLoaded", "{", null)]
    [InlineData("OnInterstitialAdLoaded", """{"objectHashCode": "99"}""", null)]
    [InlineData("OnSomething", "17:home", null)]
    public void A_device_tells_of_its_own_ads(string message, string text, string? expected)
    {
        Start("""{"type": "native"}""");
        // The order counts: numbers are given out from 17 as ads are created, so the interstitial
        // gets 17, the rewarded ad 18 and the icon 19, as the rows above expect.
        _ads.InterstitialAds["turn"].Precache();
        _ads.RewardedAds["scene"].Precache();
        _ads.DAPs["icon"].Show("home");
        Assert.Contains("precacheInterstitialAd 17", _device.Calls);
        Assert.Contains("showDAPIcon 19 home 0 0 0 0", _device.Calls);

        _device.Say(message, text);

        Assert.Equal(expected is null ? [] : [expected], _notices);
    }

    [Fact]
    public void A_devices_content_is_for_the_app_to_draw()
    {
        Start("""{"type": "native"}""");
        IReadOnlyList<CustomContent> contents = [];
        _ads.CustomContentLoaders["slot"].ContentLoaded += loaded => contents = loaded;
        // The loader is looked up again; only if the slot yields the same object does the handler
        // above hear of the content.
        _ads.CustomContentLoaders["slot"].Load();
        // After number and slot each entry has the form id:slot:payload, with the payload in
        // Base64. The entry damaged has no colons and is dropped without harm to its neighbours,
        // so contents[1] is li2.
        _device.Say("OnCustomContentLoaded", "17|slot|li1:slot:aGVsbG8=|damaged|li2:slot:YWJj");
        Assert.Equal(["hello", "abc"], contents.Select(static content => content.JsonPayload));
        contents[1].TrackClicked("https://there");
        Assert.Equal("trackClickedCustomContent li2 https://there", _device.Calls[^1]);
    }

    [Fact]
    public void A_device_has_the_app_count()
    {
        Start("""{"type": "native"}""");
        List<string> counted = [];
        _ads.OnMakeTrackCall += context => counted.Add($"{context}");
        // The text is cut into at most eight parts. Empty ones stay empty, and the last keeps its
        // colon, which is why the milestone is late:r. The message with two parts below isn't
        // counted.
        _device.Say("OnMakeTrackCall", "ads:shown:::banner::5:late:r");
        _device.Say("OnMakeTrackCall", "ads:shown");
        Assert.Equal(
            ["counter:ads kingdom:shown phylum: class: family:banner genus: value:5 milestone:late:r"],
            counted
        );
    }

    /// <summary>
    /// The banner of 321 by 50 is centred on a screen of 1081 by 1921: x is (1081 - 321) / 2 = 380.
    /// Bottom gives 1921 - 50 = 1871, and Middle gives half of that, 935.5, cut to 935. Only Unset
    /// takes the X and Y passed in.
    /// </summary>
    [Theory]
    [InlineData(BannerPosition.Bottom, 380, 1871)]
    [InlineData(BannerPosition.Top, 380, 0)]
    [InlineData(BannerPosition.Middle, 380, 935)]
    [InlineData(BannerPosition.Unset, 7, 9)]
    public void A_devices_banner_lies_where_it_is_wanted(BannerPosition position, int x, int y)
    {
        Start("""{"type": "native"}""");
        _ads.CreateBannerAd("home", new(new(321, 50), position, X: 7, Y: 9));
        Assert.Equal($"createBannerView home {x} {y} 321 50", _device.Calls[^1]);
    }

    [Fact]
    public void A_devices_credit_is_settled_once()
    {
        Start("""{"type": "native"}""");
        List<string?> rewards = [];
        _ads.OnCreditValidated += (credit, answer) => rewards.Add($"{credit.SurfaceName} {answer.Reward?.Value}");
        _device.Say("OnCreditAvailable", """{"impressionId": "i7", "surfaceName": "shop"}""");
        Assert.Equal("validateCredit i7", _device.Calls[^1]);
        // The device reports the same success twice; the reward may be handed out only the first
        // time.
        for (var i = 0; i < 2; i++)
            _device.Say("OnValidationSuccess", """{"impressionId": "i7", "reward": {"type": "coins", "value": "5"}}""");
        Assert.Equal(["shop 5"], rewards);
        Assert.Equal("notifyCreditProcessed i7", _device.Calls[^1]);
    }

    [Fact]
    public void Partners_learn_what_the_player_has_said_and_nothing_before()
    {
        List<bool> told = [];
        _ads.Consent.ConsentChanged += partners => told.Add(partners["partner"]);
        _platform.Answer = new() { ShouldCollectConsent = true };
        // The platform wants consent collected and the player hasn't spoken, so the partner is
        // told false during the start.
        Start(Asks.Replace("CONTROLLER", ""));
        Assert.Equal([false], told);

        _platform.Answer = new()
        {
            UserInteraction = "AcceptAll",
            Consents = new Dictionary<string, bool> { ["a1"] = true },
        };
        Assert.True(_ads.Consent.ReadyToCollectConsent().IsCompletedSuccessfully);
        // The second call must end without a further First, since the player has already answered.
        Assert.True(_ads.Consent.ReadyToCollectConsent().IsCompletedSuccessfully);
        Assert.Equal([false, true], told);
        Assert.Equal(["Initialize", "Clear", "First"], _platform.Calls);
    }

    [Fact]
    public void What_was_said_on_another_device_is_fetched_once()
    {
        var known = Asks.Replace("CONTROLLER", """, "cmp_controller_id": "c7", "cmp_last_updated_ts": 5""");
        Start(known);
        // The second start names the same controller, so the session isn't restored again.
        Start(known);
        Assert.Equal(["Initialize", "Restore c7", "Initialize"], _platform.Calls);
    }

    /// <summary>
    /// One failure is made good by a repeated attempt. Six outlast the attempts made within the ten
    /// seconds, and consent stays off, but the ads start in both cases.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(6, false)]
    public void A_platform_that_fails_is_asked_again_but_not_for_ever(int failures, bool isEnabled)
    {
        _platform.Failures = failures;
        _server.Answers["getInitConfig"] = static () => Asks.Replace("CONTROLLER", "");
        var start = _ads.InitializeSDKWithDravContext(Player("1"));
        for (var second = 0; second < 10; second++)
            _time.Advance(TimeSpan.FromSeconds(1));
        Assert.True(start.IsCompletedSuccessfully && _ads.IsInitialized);
        Assert.Equal(isEnabled, _ads.Consent.CmpEnabled);
    }

    [Fact]
    public void The_next_player_isnt_asked_for_by_the_attempts_for_the_last_one()
    {
        // Player 1 uses up the one failure and leaves a repeat pending. The start for player 2
        // succeeds at once, so a third Initialize would come from that leftover repeat.
        _platform.Failures = 1;
        _server.Answers["getInitConfig"] = static () => Asks.Replace("CONTROLLER", "");
        _ = _ads.InitializeSDKWithDravContext(Player("1"));
        _ = _ads.InitializeSDKWithDravContext(Player("2"));
        // Subscribed only after the second start, so the list holds nothing but what the leftover
        // attempt might tell.
        List<bool> told = [];
        _ads.Consent.ConsentChanged += partners => told.Add(partners["partner"]);
        for (var second = 0; second < 10; second++)
            _time.Advance(TimeSpan.FromSeconds(1));
        Assert.Empty(told);
        Assert.Equal(["Initialize", "Initialize", "Clear"], _platform.Calls);
    }

    [Fact]
    public async Task What_the_last_player_says_is_nothing_about_the_next_one()
    {
        var thinking = new TaskCompletionSource();
        (_platform.Thinking, _platform.Answer) = (thinking.Task, new() { ShouldCollectConsent = true });
        Start(Asks.Replace("CONTROLLER", ""));
        // The first layer is open and waits on thinking, while player 2 takes over in the next
        // step.
        var asking = _ads.Consent.ReadyToCollectConsent();
        _ = _ads.InitializeSDKWithDravContext(Player("2"));
        List<bool> told = [];
        _ads.Consent.ConsentChanged += partners => told.Add(partners["partner"]);

        _platform.Answer = new()
        {
            UserInteraction = "AcceptAll",
            Consents = new Dictionary<string, bool> { ["a1"] = true },
        };
        thinking.SetResult();
        await asking;

        Assert.Empty(told);
        // Player 2 has to be asked separately, hence the second First, and only this answer
        // reaches the partner.
        _ = _ads.Consent.ReadyToCollectConsent();
        Assert.Equal(["First", "First"], _platform.Calls.Where(static call => call == "First"));
        Assert.Equal([true], told);
    }

    private static DravContext Player(string id) =>
        new("7", "1", new() { PlayerId = id }, new Dictionary<string, string>());

    private bool Start(string answer)
    {
        _server.Answers["getInitConfig"] = () => answer;
        var start = _ads.InitializeSDKWithDravContext(Player("1"));
        // The clock isn't moved here, so the start must finish without any waiting. Whether it was
        // accepted is left to the caller.
        Assert.True(start.IsCompletedSuccessfully);
        return _ads.IsInitialized;
    }

    private DRAVManager Create(INativeAdLayer? device)
    {
        // Server, preferences and layer are the fields, so a later manager finds what an earlier
        // one saved. The heartbeat is new for each, and the fixed seed keeps the draws the same.
        var ads = new DRAVManager(
            new(_server, "https://ads/", new Screen(), _preferences, new ManualHeartBeat(), _layer, new Random(1))
            {
                NativeLayer = device,
                ConsentPlatform = _platform,
            }
        );
        // A notice becomes its moment, surface, impression, stage and credit, in this order with
        // empty parts left out, for example Dismissed shop i7 with credit.
        ads.Noticed += notice =>
            _notices.Add(
                string.Join(
                    ' ',
                    new[]
                    {
                        $"{notice.Moment}",
                        notice.Args.SurfaceName,
                        notice.Args.ImpressionId,
                        notice.Args.Stage,
                        notice.Args.DidReceiveCredit ? "with credit" : "",
                    }.Where(static part => !string.IsNullOrEmpty(part))
                )
            );
        return ads;
    }

    /// <summary>
    /// The odd height makes the rounding of a centred banner visible.
    /// </summary>
    private sealed class Screen : DeviceInfoDefault
    {
        public override int ScreenWidth => 1081;

        public override int ScreenHeight => 1921;

        public override double ScreenDpi => 160;
    }
}
