/*
 * Tests the ads that the backend itself serves, from choosing a card to paying for a scene. The
 * constructor starts an app and waits for the ad SDK, after which ads can be made from its
 * factory. Listen ties an ad to the fields that the tests read: what happened to it and the id of
 * its last showing. Where the server's side matters, tests read or change its tables through
 * Backend.Do.
 */
using Brisko.Ads.Engine;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Store;

public sealed class HouseAdTest : IDisposable
{
    private readonly TestApp _app;
    private readonly IAdFactory _ads;
    private readonly List<string> _events = [];
    /// <summary>
    /// Gets one entry for each validated answer, null where the answer holds no reward.
    /// </summary>
    private readonly List<string?> _rewards = [];
    /// <summary>
    /// Id of the ad displayed last, which a grant must name.
    /// </summary>
    private string _impression = "";

    /// <summary>
    /// The order counts: the setting row goes in before the app plays, and the factory is taken
    /// only once the SDK is ready.
    /// </summary>
    public HouseAdTest()
    {
        _app = new TestApp(static table =>
            table.AddAllBelowFeatures().AddFeaturesBeside<GameboardViewModel>().AddStore()
        );
        _app.AddRows(new Brisko.ProtoDB.ProtoSetting { Id = "DravInterstitialAdName", StringValue = "turn" });
        var manager = _app.Get<AdsManager>();
        _ = _app.Get<WatchToEarnUIManager>();
        _app.Play();
        _app.Until(() => manager.IsDravSdkInitialized.Value);
        _ads = manager.DravManager.AdFactory!;
        _ads.IncentivizedCreditQueue.Validated += (_, answer) => _rewards.Add(answer.Reward?.Value);
    }

    /// <summary>
    /// Coin packages that the server holds for players to claim, read afresh each time.
    /// </summary>
    private long Waiting
    {
        get
        {
            var count = 0L;
            _app.Backend.Do(call =>
                count = call.Data.Number($"select count(*) from claimables where package = 'ad_coins'") ?? 0
            );
            return count;
        }
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Each_scene_gives_once_what_its_place_promises_and_as_often_as_that_does()
    {
        var service = new RewardedAdsService(ModelRoot.Instance!.Plenk.Get<IQSRService>());
        using var ad = Listen(_ads.CreateRewardedAd("scene"));
        // Five scenes are watched, but the place pays for four. In the fifth round the grant is
        // refused, the reward is null and Waiting stays at Math.Min(5, 4) = 4.
        for (var scene = 1; scene <= 5; scene++)
        {
            ad.Show("FeatureCarousel");
            _app.Until(() => _app.Stage.HasText("then 5 coins are yours"));
            // The same id is refused here and accepted after the scene has run, so the refusal is
            // due to time alone.
            Assert.False(Grant(WatchToEarnSurfacingPoint.FeatureCarousel), "before it is over");
            _app.Run(10.5);
            _app.Until(() => _rewards.Count == scene);
            Assert.True(_app.Stage.HasText("5 coins are yours!"));
            Assert.Equal(scene <= 4, Grant(WatchToEarnSurfacingPoint.FeatureCarousel));
            Assert.Equal(Math.Min(scene, 4), Waiting);
            _app.Stage.Tap("Close");
            Assert.Equal("AdDismissed", _events[^1]);
        }
        Assert.Equal(["1", "1", "1", "1", null], _rewards);
        Assert.False(Grant(WatchToEarnSurfacingPoint.Universal), "nothing is promised there");
        // Swaps each dot of the id for a 1; a grant for the changed id must be refused.
        _impression = _impression.Replace('.', '1');
        Assert.False(Grant(WatchToEarnSurfacingPoint.DailyBonus), "forged");

        bool Grant(WatchToEarnSurfacingPoint point) =>
            _app.Wait(service.GrantOptimisticRewardedAdRewards(_impression, point)).IsSuccessful;
    }

    [Fact]
    public void What_was_earned_without_a_connection_comes_as_soon_as_it_is_back()
    {
        using var ad = Listen(_ads.CreateRewardedAd("scene"));
        ad.Show("FeatureCarousel");
        _app.Until(() => _app.Stage.HasText("then 5 coins are yours"));
        // Cuts just the requests that report a finished activity; others would still get through.
        _app.Connection.NextCut = static url =>
            url.Contains("completeActivity", StringComparison.Ordinal) ? Cut.Offline : Cut.None;
        _app.IsOnline.Value = false;
        _app.Run(40);
        // Failed attempts may have been answered in the meantime, but none with a reward. An empty
        // list passes too.
        Assert.All(_rewards, Assert.Null);
        // The line is mended before the app hears that it is online, so the report sent then isn't
        // cut again.
        _app.Connection.NextCut = static _ => Cut.None;
        _app.IsOnline.Value = true;
        _app.Run(1);
        Assert.Equal("1", _rewards[^1]);
    }

    [Fact]
    public void What_waits_to_be_shown_is_fetched_anew_in_the_language_that_the_player_chooses()
    {
        var ads = _app.Get<AdsManager>();
        _app.Until(ads.IsRewardedAdLoaded);
        ModelRoot.Instance!.Plenk.Get<LocalizationManager>().ChooseLanguage(LocaleCode.DE);
        // The loaded ad must be dropped at once, with no frame in between, or a scene in the old
        // language could still be shown.
        Assert.False(ads.IsRewardedAdLoaded());
        _app.Until(ads.IsRewardedAdLoaded);
    }

    [Fact]
    public void Nothing_is_left_of_an_ad_that_the_player_has_left()
    {
        using var ad = Listen(_ads.CreateInterstitialAd("gallery"));
        ad.Show("gallery");
        _app.Until(() => _app.Stage.HasText("Have a look"));
        // This page has no close button; its own text button is the way back.
        Assert.False(_app.Stage.Has("Close"));

        _app.Stage.Tap(text: "Back to my game");

        Assert.Equal(["AdDismissed"], _events);
        // The event comes with the tap, whereas the page may take a frame to leave the stage.
        _app.Run(0.1);
        Assert.False(_app.Stage.HasText("Lexaloo"));
    }

    [Fact]
    public void New_players_are_left_alone()
    {
        // One day short of the seven with which the other tests get their card.
        SetAge(days: 6);
        using var ad = Listen(_ads.CreateInterstitialAd("turn"));
        ad.Show("turn");
        _app.Until(() => _events.Count == 1);
        Assert.Equal("AdFailedToDisplay", _events[0]);
    }

    [Fact]
    public void Whoever_has_an_address_is_asked_for_none()
    {
        var player = _app.Get<UserManager>().CurrentUserId;
        Assert.Contains("keep_games", Cards());

        _app.Backend.Do(call =>
            call.Data.Run($"update accounts set email = 'ann@example.org' where id = {player.Value}")
        );
        Assert.DoesNotContain("keep_games", Cards());

        // Asks the server's own selection inside a backend call, so the whole list of cards for
        // the slot is seen and not just one that was picked.
        List<string> Cards()
        {
            List<string> cards = [];
            _app.Backend.Do(call =>
                cards.AddRange(
                    HouseAds.FindAds(call, player, HouseAds.FindSlot(call, "turn")!).Select(static ad => ad.Item.Id)
                )
            );
            return cards;
        }
    }

    [Fact]
    public void Once_a_day_a_card_comes_between_turns()
    {
        SetAge(days: 7);
        var ads = _app.Get<AdsManager>();
        var game = new GameModel();
        // It has asked already, and asks again after a while.
        _app.Skip(TimeSpan.FromHours(1));
        var turn = Task.CompletedTask;
        // Each pass asks again. A completed task means that no card came up; the first open one is
        // kept in turn and must end when the card is closed.
        _app.Until(() => !(turn = ads.ShowInterstitial(game)).IsCompleted);
        _app.Until(() => _app.Stage.Has("Close"));
        Assert.True(_app.Stage.HasText("Have a look"));
        _app.Stage.Tap("Close");
        Assert.True(turn.IsCompleted);

        // Nobody waits while there is none.
        for (var i = 0; i < 10; i++)
        {
            // Ten tries, each with time for requests to finish, show that a second card on the
            // same day neither appears nor holds up the turn.
            Assert.True(ads.ShowInterstitial(game).IsCompleted);
            _app.Run(1);
            _app.Until(() => !_app.Connection.IsBusy);
        }

        // The next day's has loaded by the time it is due.
        _app.Skip(TimeSpan.FromDays(1));
        // What was asked for on the way may have been answered before the day was over.
        _app.Skip(TimeSpan.FromHours(1));
        _app.Until(() => ads.DravManager.InterstitialAds.Find("turn") is { Available: true });
        Assert.False(ads.ShowInterstitial(game).IsCompleted);
    }

    [Fact]
    public void A_card_that_waits_speaks_the_language_that_the_player_has_chosen_since()
    {
        SetAge(days: 7);
        var ads = _app.Get<AdsManager>();
        _app.Skip(TimeSpan.FromHours(1));
        // If no card is loaded yet, asking to show one gets it fetched.
        _ = IsLoaded() ? null : ads.ShowInterstitial(null);
        _app.Until(IsLoaded);
        _app.Kit<LocalizationManager>().ChooseLanguage(LocaleCode.DE);
        // The choice of language may have thrown the waiting card away, so this waits for one
        // again.
        _app.Until(IsLoaded);

        Assert.False(ads.ShowInterstitial(null).IsCompleted);
        _app.Until(() => _app.Stage.Has("Close"));
        string[] titles =
        [
            "Da ist noch Platz",
            "Wörter bauen Brücken",
            "Kein Wort geht verloren",
            "Irgendwer ist immer wach",
        ];
        // Any of the titles will do, as the test doesn't settle which card is picked.
        Assert.Contains(titles, _app.Stage.HasText);

        bool IsLoaded() => ads.DravManager.InterstitialAds.Find("turn") is { Available: true };
    }

    /// <summary>
    /// Moves the creation time of all players back by whole days, 604800 seconds for seven. The
    /// shift is relative, so two calls would add up.
    /// </summary>
    private void SetAge(int days) =>
        _app.Backend.Do(call => call.Data.Run($"update players set created = created - {days * 24 * 3600}"));

    /// <summary>
    /// Returns the ad it was given, in its own type, so that a test can create, watch and dispose
    /// of it in one statement.
    /// </summary>
    private T Listen<T>(T ad)
        where T : InterstitialAd
    {
        ad.AdDisplayed += (_, shown) => _impression = shown.ImpressionId;
        ad.AdDismissed += (_, _) => _events.Add("AdDismissed");
        ad.AdFailedToDisplay += (_, _) => _events.Add("AdFailedToDisplay");
        return ad;
    }
}
