using Brisko.Core.QLogger;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Store;

public sealed class StoreTest : IDisposable
{
    private readonly SilentTrackService _told = new();
    private readonly TestApp _app;

    public StoreTest()
    {
        _app = new TestApp(
            table =>
                table
                    .AddAllBelowFeatures()
                    .AddFeaturesBeside<GameboardViewModel>()
                    .AddStore()
                    .Add(root => new AnalyticsManager(_told, root.ExvoManager, static () => default)),
            // It shows the whole store.
            device: Device.Phone375 with
            {
                Height = 1600,
            }
        );
        _app.Get<StoreUIManager>();
        var player = _app.Play();
        string[] offers = ["lxo3_offer_welcome", "lxo3_offer_weekend"];
        _app.Backend.Do(call => Array.ForEach(offers, offer => Offers.Open(call, player, offer)));
        _app.Wait(_app.Get<ExvoManager>().FetchPostAuthExperiments());
        _app.Until(() => Economy.HasFetchedPackages.Value && Economy.CoinBalance == 100 && Helpers == 3);
        _app.Until(() => Pack.LocalizedCost != null);
    }

    private EconomyManager Economy => _app.Get<EconomyManager>();

    private PackageModel Pack => Economy.GetPackageModel("com.brisko.lexa3.coin.550")!;

    private int Helpers => Economy.GetRemainingUses(EconomyManager.StoreWordFinderProductId);

    private string[] Views =>
        [
            .. from one in _told.Counts
            where one is { Name: "iap_quick_hits", Taxonomy.Kingdom: "view" }
            select one.Taxonomy.Family ?? one.Taxonomy.Phylum,
        ];

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Nobody_is_thanked_for_what_the_player_before_him_has_bought()
    {
        var product = Pack.MtxIdentifier!;
        // It arrives right after a start.
        Economy.HasFetchedPackages.Value = false;
        GameEventBus.Instance.Dispatch(new PurchaseArrivedEvent(product));
        _app.Wait(_app.Get<LoginManager>().Logout());
        _app.Play();
        _app.Until(() => Economy.HasFetchedPackages.Value);
        _app.Run(3);
        Assert.False(_app.Stage.HasText("It’s yours!"));
    }

    [Fact]
    public void The_store_fills_when_the_prices_have_come()
    {
        ShowStore();
        WaitFor("Welcome box");
        string[] texts = ["BEST OFFERS", "$1.99", "2,600", "+30%", "Find them in your games"];
        Assert.All(texts, text => Assert.True(_app.Stage.HasText(text), text));
        Assert.False(_app.Stage.HasText("Word lover’s box"));
        Assert.Equal(["lxo3_offer_welcome"], _app.Get<OffersManager>().ActiveFeatureCarouselPackageIds);

        _app.Skip(TimeSpan.FromDays(3));
        _app.Run(0.1);
        Assert.False(_app.Stage.HasText("Welcome box"));
        Assert.Equal(["lxo3_offer_weekend"], _app.Get<OffersManager>().ActiveFeatureCarouselPackageIds);
    }

    [Fact]
    public void Pieces_of_tile_styles_go_with_the_last_one_that_is_missing()
    {
        const string card = "3 pieces of a tile style";
        ShowStore();
        WaitFor(card);
        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call =>
        {
            for (var bundle = 0; bundle < 30; bundle++)
                call.Feature<Wallet>().Give(call, player, "tile_style_bundle", $"gift {bundle}");
        });
        _ = _app.Get<CustomTilesManager>().FetchUserData();
        _app.Until(() => !_app.Stage.HasText(card));
    }

    [Fact]
    public void Who_buys_pieces_of_tile_styles_reads_which_style_got_them()
    {
        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "tileset_oak", "gift"));

        Buy("tile_style_bundle");
        WaitFor("Buy 3 pieces of a tile style?");
        _app.Stage.Tap(text: "Pay 60 coins");

        WaitFor("Honey: 3 of 6 pieces");
    }

    [Fact]
    public void Cards_count_as_seen_once_when_the_player_comes_to_the_store()
    {
        ShowStore();
        WaitFor("Find them in your games");
        GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
        _app.Run(0.5);
        Assert.Empty(Views);

        var store = new NavigationRouteModel(new ProtoNavigationRoute { Route = NavigationRoute.Store });
        GameEventBus.Instance.Dispatch(new DidNavigateEvent(store, null));
        _app.Run(0.5);
        Assert.Contains("remove_boost_ui", Views);
        Assert.Contains("lxo3_offer_welcome", Views);

        GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
        _app.Run(0.5);
        Assert.Equal(Views.Distinct(), Views);
    }

    [Fact]
    public void Offers_change_by_the_servers_clock_and_only_then()
    {
        var offers = _app.Get<OffersManager>();
        _app.Until(() => offers.GetOffer("lxo3_offer_weekend") != null);
        var weekend = offers.GetOffer("lxo3_offer_weekend")!;
        SetSecondsLeft(2);
        offers.OnEvent(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.Offers]));

        const int corrections = 20;
        var changes = new Heard<OffersUpdatedEvent>();
        for (var i = 0; i < corrections; i++)
        {
            SetSecondsLeft(4);
            _app.Skip(TimeSpan.FromSeconds(2.1));
        }
        // What is told in answers that are still on their way may change them too.
        Assert.InRange(changes.Count, 0, corrections / 2);
        Assert.False(weekend.IsActive());

        var before = changes.Count;
        _app.Skip(TimeSpan.FromSeconds(2));
        Assert.True(weekend.IsActive());
        Assert.True(changes.Count > before);

        void SetSecondsLeft(int seconds) => TimeUtils.ProcessServerDate(weekend.StartTime!.Value.AddSeconds(-seconds));
    }

    [Fact]
    public void Offers_leave_the_games_list_with_the_language_they_speak()
    {
        var offers = _app.Get<OffersManager>();
        ShowStore();
        WaitFor("Welcome box");
        Assert.NotEmpty(offers.ActiveFeatureCarouselPackageIds);
        var changes = new Heard<CarouselNeedsUpdateEvent>();
        ModelRoot.Instance!.Plenk.Get<LocalizationManager>().ChooseLanguage(LocaleCode.DE);
        Assert.Empty(offers.ActiveFeatureCarouselPackageIds);
        Assert.NotEmpty(changes.Events);
        // One that he has bought may still be told of.
        Assert.Equal("Willkommenskiste", offers.GetNameForOffer("lxo3_offer_welcome"));
    }

    [Fact]
    public void A_helper_costs_coins_once_the_player_agrees()
    {
        Buy("lxo3_word_finder_1");
        WaitFor("Buy 1 word clue?");
        _app.Stage.Tap(text: "Pay 30 coins");
        WaitFor("It’s yours!");
        Assert.Equal((70, 4), (Economy.CoinBalance, Helpers));
    }

    [Fact]
    public void What_a_player_can_adorn_himself_with_counts_as_obtained_when_he_buys_it()
    {
        var product = Economy.GetPackageModel("lxo3_word_finder_1")!.FirstProduct!;
        product.ProductType = new(CoinProductType.Sticker);
        Buy("lxo3_word_finder_1");
        WaitFor("Buy 1 word clue?");
        _app.Stage.Tap(text: "Pay 30 coins");
        WaitFor("It’s yours!");
        Assert.Equal(
            [("sticker-completed", product.ProductIdentifier)],
            from one in _told.Events
            where one.Data.ContainsKey("milestone")
            select ((string)one.Data["milestone"]!, (string)one.Data["value"]!)
        );
    }

    [Fact]
    public void Who_declines_keeps_his_coins()
    {
        Buy("lxo3_word_finder_1");
        WaitFor("Buy 1 word clue?");
        _app.Stage.Tap(text: "Not now");
        _app.Run(1);
        Assert.Equal((100, 3, false), (Economy.CoinBalance, Helpers, _app.Get<DialogManager>().HasDialogs));
    }

    [Fact]
    public void What_is_on_its_way_comes_with_the_connection_in_place_of_the_word_that_it_will()
    {
        using var expected = new RecordedLog();
        _app.Connection.NextCut = url =>
            url.EndsWith("iap/v3/transactions", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        Buy(Pack.PackageIdentifier);
        for (var i = 0; i < 35 && !_app.Stage.HasText("On its way"); i++)
            _app.Run(1);
        WaitFor("On its way");

        _app.Connection.NextCut = static _ => Cut.None;
        ModelRoot.Instance!.IsOnline.Value = false;
        ModelRoot.Instance.IsOnline.Value = true;
        WaitFor("It’s yours!");
        _app.Run(1);
        Assert.Equal((650, false), (Economy.CoinBalance, _app.Stage.HasText("On its way")));
    }

    [Fact]
    public void What_is_on_its_way_is_told_of_when_it_comes_after_a_log_out()
    {
        using var expected = new RecordedLog();
        _app.Connection.NextCut = url =>
            url.EndsWith("iap/v3/transactions", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        Buy(Pack.PackageIdentifier);
        for (var i = 0; i < 35 && !_app.Stage.HasText("On its way"); i++)
            _app.Run(1);
        _app.Stage.Tap(text: "OK");
        var player = _app.Get<LoginManager>().HqxId;
        Assert.True(_app.Wait(_app.Get<LoginManager>().LogoutFromSettings(loseUnsent: false)));

        _app.Connection.NextCut = static _ => Cut.None;
        Assert.Equal(player, _app.Play());
        WaitFor("It’s yours!");
    }

    [Fact]
    public void Who_has_paid_for_an_offer_and_logged_out_since_does_not_hear_that_it_is_over()
    {
        using var expected = new RecordedLog();
        _app.Connection.NextCut = url =>
            url.EndsWith("iap/v3/transactions", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        for (var logins = 0; logins < 2; logins++)
        {
            _app.Until(Economy.IsReadyForIAP);
            Buy("lxo3_offer_welcome");
            for (var i = 0; i < 35 && !_app.Stage.HasText("On its way"); i++)
                _app.Run(1);
            WaitFor("On its way");
            _app.Stage.Tap(text: "OK");
            _app.Run(1);
            Assert.True(_app.Wait(_app.Get<LoginManager>().LogoutFromSettings(loseUnsent: false)));
            _app.Play();
        }
    }

    [Fact]
    public void What_is_on_its_way_isnt_sold_again_and_an_offer_goes_when_it_arrives()
    {
        using var expected = new RecordedLog();
        const string offer = "lxo3_offer_welcome";
        var offers = _app.Get<OffersManager>();
        _app.Connection.NextCut = url =>
            url.EndsWith("iap/v3/transactions", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        for (var tap = 0; tap < 2; tap++)
        {
            Buy(offer);
            for (var i = 0; i < 35 && !_app.Stage.HasText("On its way"); i++)
                _app.Run(1);
            WaitFor("On its way");
            _app.Stage.Tap(text: "OK");
            _app.Run(1);
        }
        Assert.False(offers.IsPackageAnInvalidOffer(offer));

        _app.Connection.NextCut = static _ => Cut.None;
        _app.IsOnline.Value = false;
        _app.IsOnline.Value = true;
        WaitFor("It’s yours!");
        Assert.True(offers.IsPackageAnInvalidOffer(offer));
        // Another device of the player has only what the back end tells.
        offers.Model.PurchasedOfferVersions.Clear();
        _app.Wait(_app.Get<ExvoManager>().FetchPostAuthExperiments());
        Assert.True(offers.IsPackageAnInvalidOffer(offer));
        Assert.Equal("Welcome box", offers.GetNameForOffer(offer));
    }

    [Fact]
    public void Who_agrees_to_an_offer_that_has_ended_hears_that_it_is_over()
    {
        var answer = new TaskCompletionSource<bool>();
        _app.PurchaseSheet.Answer = _ => answer.Task;
        Buy("lxo3_offer_welcome");
        _app.Until(() => _app.PurchaseSheet.Asked.Count > 0);
        _app.Skip(TimeSpan.FromDays(3));
        answer.SetResult(true);
        WaitFor("This offer is over");
        Assert.Equal((100, 3), (Economy.CoinBalance, Helpers));
    }

    /// <param name="isClosedMeanwhile">He ends the game before the connection is back.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_waits_for_an_offer_that_has_ended_hears_that_it_is_over(bool isClosedMeanwhile)
    {
        using var expected = new RecordedLog();
        var isAway = false;
        _app.Until(Economy.IsReadyForIAP);
        _app.Connection.NextCut = url =>
            isAway && url.Contains("device_store", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _app.PurchaseSheet.Answer = _ => Task.FromResult(isAway = true);
        Buy("lxo3_offer_welcome");
        _app.Until(() => isAway);
        for (var i = 0; i < 35 && !_app.Stage.HasText("On its way"); i++)
            _app.Run(1);
        WaitFor("On its way");
        _app.Stage.Tap(text: "OK");
        _app.Run(1);
        _app.Skip(TimeSpan.FromDays(3));
        isAway = false;
        using var app = isClosedMeanwhile ? _app.Restart() : null;
        if (app is not null)
        {
            app.Get<StoreUIManager>();
            app.Play();
        }
        var now = app ?? _app;
        now.Until(() =>
        {
            now.Run(0.1);
            return now.Stage.HasText("This offer is over");
        });
        Assert.Equal(100, now.Get<EconomyManager>().CoinBalance);
    }

    [Fact]
    public void An_offer_that_was_bought_on_another_device_is_over_and_goes_with_that_word()
    {
        using var expected = new RecordedLog();
        const string offer = "lxo3_offer_welcome";
        var offers = _app.Get<OffersManager>();
        Buy(offer);
        WaitFor("It’s yours!");
        _app.Stage.Tap(text: "OK");
        _app.Run(1);
        // As on the player's other device, which was open meanwhile.
        offers.Model.PurchasedOfferVersions.Clear();
        Buy(offer);
        WaitFor("This offer is over");
        Assert.False(offers.IsPackageAnInvalidOffer(offer));
        _app.Stage.Tap(text: "OK");
        _app.Until(() => offers.IsPackageAnInvalidOffer(offer));
        Assert.Equal(350, Economy.CoinBalance);
    }

    [Fact]
    public void Of_purchases_that_arrive_together_the_player_hears_one_by_one()
    {
        using var expected = new RecordedLog();
        var asked = 0;
        _app.Until(Economy.IsReadyForIAP);
        _app.Connection.NextCut = url =>
        {
            if (!url.EndsWith("iap/v3/transactions", StringComparison.Ordinal))
                return Cut.None;
            asked++;
            return Cut.BeforeRequest;
        };
        Buy(Pack.PackageIdentifier);
        WaitFor("On its way");
        _app.Stage.Tap(text: "OK");
        _app.Run(1);
        asked = 0;
        Buy("lxo3_offer_welcome");
        _app.Until(() =>
        {
            _app.Run(0.1);
            return asked > 0;
        });

        using var app = _app.Restart();
        app.Get<StoreUIManager>();
        app.Play();
        var told = new List<string?>();
        while (told.Count < 2)
        {
            app.Until(() =>
            {
                app.Run(0.1);
                return app.Stage.HasText("It’s yours!");
            });
            app.Run(1);
            told.Add(app.Stage.Text("PurchaseSuccess/Name"));
            app.Stage.Tap(text: "OK");
            app.Run(1);
        }
        Assert.Equal(["550 coins", "Welcome box"], told.Order());
    }

    [Fact]
    public void Who_has_paid_when_the_game_ends_hears_at_the_next_start_that_it_is_his()
    {
        using var expected = new RecordedLog();
        var hasPaid = false;
        _app.Connection.NextCut = url =>
        {
            hasPaid |= url.EndsWith("iap/v3/transactions", StringComparison.Ordinal);
            return hasPaid ? Cut.BeforeRequest : Cut.None;
        };
        Buy(Pack.PackageIdentifier);
        _app.Until(() =>
        {
            _app.Run(0.1);
            return hasPaid;
        });
        using var app = _app.Restart();
        app.Get<StoreUIManager>();
        app.Play();
        app.Until(() =>
        {
            app.Run(0.1);
            return app.Stage.HasText("It’s yours!");
        });
        Assert.Equal(650, app.Get<EconomyManager>().CoinBalance);
    }

    [Fact]
    public void An_offer_that_comes_again_is_new_again()
    {
        var offers = _app.Get<OffersManager>();
        var weekend = Economy.SetPackageIsSeen("lxo3_offer_weekend", isSeen: true)!;
        offers.OnEvent(new ExvoExperimentsFetchedEvent([ExvoOptimizations.Offers.Name]));
        Assert.True(weekend.IsSeen);
        // As if another one had been there before.
        offers.Model.ShownOfferVersions["lxo3_offer_weekend"] = 0;
        offers.OnEvent(new ExvoExperimentsFetchedEvent([ExvoOptimizations.Offers.Name]));
        Assert.False(weekend.IsSeen);
    }

    [Fact]
    public void An_offer_goes_when_the_player_has_its_tile_style()
    {
        var offer = Economy.GetPackageModel("lxo3_offer_welcome")!;
        offer.PackageProducts =
        [
            .. offer.PackageProducts,
            offer.PackageProducts[0] with
            {
                ProductIdentifier = "tileset_oak",
            },
        ];
        ShowStore();
        WaitFor("Welcome box");

        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "tileset_oak", "test"));
        var tiles = _app.Get<CustomTilesManager>();
        _ = tiles.FetchCustomTilesData(force: true);
        _app.Until(() => tiles.IsTilesetOwned("tileset_oak"));
        _ = Economy.FetchCurrentUserInventory();
        _app.Until(() => !_app.Stage.HasText("Welcome box"));
    }

    [Fact]
    public void Who_has_too_few_coins_is_led_to_more()
    {
        for (var i = 0; i < 3; i++)
            _app.Wait(Economy.PurchasePackage(Economy.GetPackageModel("lxo3_word_finder_1")));
        Buy("lxo3_word_finder_1");
        WaitFor("Not enough coins");
        _app.Stage.Tap(text: "Get coins");
        WaitFor("More coins");
        Assert.True(_app.Stage.HasText("1,200") && !_app.Stage.HasText("2,600"));
    }

    [Fact]
    public void Who_has_just_spent_his_coins_on_another_device_is_led_to_more()
    {
        using var expected = new RecordedLog();
        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call => call.Feature<Wallet>().Take(call, player, Wallet.Coins, 90, "elsewhere"));
        Buy("lxo3_word_finder_1");
        WaitFor("Buy 1 word clue?");
        _app.Stage.Tap(text: "Pay 30 coins");
        WaitFor("Not enough coins");
        Assert.Equal((10, 3), (Economy.CoinBalance, Helpers));
        _app.Stage.Tap(text: "Get coins");
        WaitFor("More coins");
    }

    [Theory]
    [InlineData("no package")]
    [InlineData("lxo2_store_ftue")]
    [InlineData("lxo3_offer_weekend")]
    public void A_link_to_what_nobody_sells_says_so(string package)
    {
        using var expected = new RecordedLog();
        _app.Get<StoreUIManager>().ExecuteDeepLink(new DeepLinkParameters { LxPackageID = package });
        WaitFor("No longer for sale");
    }

    [Fact]
    public void The_small_store_opens_once_and_closes_when_the_player_has_coins()
    {
        using var expected = new RecordedLog();
        var store = _app.Get<StoreUIManager>();
        var dialog = Open(EconomyManager.StoreCoinProductId);
        Assert.Equal(dialog, Open(EconomyManager.StoreCoinProductId));
        WaitFor("More coins");
        _app.Stage.Tap("CoinPack_02/Buy");
        WaitFor("It’s yours!");
        Assert.Equal((650, true), (Economy.CoinBalance, dialog!.IsClosed));
        Assert.Equal("StandardDialog", Open("clubs_coin")!.DialogProtoId);

        DialogController? Open(string product) => store.ShowMiniStore("test", "test", product, true);
    }

    [Fact]
    public void One_of_something_is_bought_at_once()
    {
        GameEventBus.Instance.Dispatch(new InstantBuyEvent(EconomyManager.StoreWordFinderProductId));
        _app.Until(() => Helpers == 4);
        Assert.Equal((70, false), (Economy.CoinBalance, _app.Get<DialogManager>().HasDialogs));
    }

    [Fact]
    public void A_feature_sells_in_a_dialog_of_its_own_and_leads_to_coins_first_if_there_are_too_few()
    {
        for (var i = 0; i < 3; i++)
            _app.Wait(Economy.PurchasePackage(Economy.GetPackageModel("lxo3_word_finder_1")));
        bool? isBought = null;
        _app.Get<StoreUIManager>()
            .SpawnInstantBuyDialog("lxo3_word_finder_1", "GenericStoreErrorMessageDialog", "test", it => isBought = it);
        WaitFor("Pay 30 coins");
        _app.Stage.Tap(text: "Pay 30 coins");
        WaitFor("More coins");
        _app.Stage.Tap("CoinPack_01/Buy");
        WaitFor("It’s yours!");
        _app.Until(() => isBought != null);
        Assert.Equal((true, 80, 7), (isBought, Economy.CoinBalance, Helpers));
    }

    /// <summary>Answers take as long as they take, and dialogs come in while time passes.</summary>
    private void WaitFor(string text)
    {
        _app.Until(() =>
        {
            _app.Run(0.02);
            return _app.Stage.HasText(text);
        });
        _app.Run(1);
    }

    private void Buy(string package) =>
        _app.Get<StoreUIManager>()
            .PurchasePackage(Economy.GetPackageModel(package)!, "test")
            .DoNotAwait(Log<StoreTest>.Instance);

    private void ShowStore()
    {
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("StoreHomeTab");
        _app.Stage.Show("store/StorePanel", panel => panel.Get<StoreSectionContainerViewModel>()!.Initialize(tab));
        _app.Run(0.1);
    }
}
