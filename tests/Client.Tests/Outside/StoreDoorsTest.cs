using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>What players buy and earn outside of the game.</summary>
public sealed class StoreDoorsTest
{
    private const string StoreHost = "store.lexaloo.test";

    private static ModelRoot Root => ModelRoot.Instance!;

    [Fact]
    public void The_store_in_the_browser_learns_who_comes_and_what_is_bought_there_shows_once()
    {
        using var game = Open(Door.WebStore);
        TakeToStore(game);
        Assert.True(game.Stage.HasText("Our other store"));
        game.TapText("Open");
        Assert.Equal([$"https://{StoreHost}/news"], game.Stage.TakePages());

        Follow($"https://link.{StoreHost}/store-open?duuid=visitor&qt=visit");
        game.Until(() => game.Stage.TakePages() is [var page] && IsGateway(page));

        var player = Root.UserManager.CurrentUserId;
        var before = CountSwaps();
        game.Backend.Do(call => OutsideStores.Sell(call, player, "season_swap_plus_2")).Finish();
        Follow($"https://link.{StoreHost}/store-return");
        game.Tap("PurchaseSuccess/Screen/Panel/Done");
        game.Until(() => !game.Stage.Has("PurchaseSuccess/Screen/Panel/Done"));
        Assert.Equal(before + 2, CountSwaps());

        game.Open();
        game.UntilHome();
        Follow($"https://link.{StoreHost}/store-return");
        game.Settle();
        Assert.False(game.Stage.Has("PurchaseSuccess/Screen/Panel/Done"));

        static int CountSwaps() => Root.EconomyManager.GetInventoryModel("tile_swap_plus")?.Uses ?? 0;

        static bool IsGateway(string page) =>
            page.StartsWith(
                $"https://{StoreHost}/connect/gateway?duuid=visitor&qt=visit&game_player_id=",
                StringComparison.Ordinal
            ) && page.Contains("&token=", StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("https://link.store.evil.test/store-open?duuid=a&qt=b")]
    [InlineData("https://link.store.lexaloo.test.evil.test/store-open?duuid=a&qt=b")]
    [InlineData("https://evil.test/link.store.lexaloo.test/store-open?duuid=a&qt=b")]
    [InlineData("http://link.store.lexaloo.test/store-open?duuid=a&qt=b")]
    public void No_other_host_learns_who_the_player_is(string link)
    {
        using var expected = new RecordedLog();
        using var game = Open(Door.WebStore);
        Follow(link);
        game.Settle();
        Assert.Empty(game.Stage.TakePages());
    }

    [Fact]
    public void Coins_for_an_offer_come_at_once()
    {
        using var game = Open(Door.OfferWall);
        TakeToStore(game);
        var coins = Root.EconomyManager.CoinBalance;
        game.TapText("Offers");
        game.Until(() => game.Stage.HasText("20 coins are yours"));
        game.Until(() => Root.EconomyManager.CoinBalance == coins + 20);
    }

    [Fact]
    public void Offers_follow_the_last_scene_beside_the_gift_of_the_day()
    {
        using var game = Open(Door.OfferWall);
        var scenes = Root.WatchToEarnUIManager;
        game.Until(() =>
            Root.Get<TapjoyOfferwallUIManager>().CanShowOfferwallDailyLoginPostW2E
            && Root.AdsManager.IsRewardedAdLoaded()
        );
        scenes.FindOffer(WatchToEarnSurfacingPoint.DailyBonus)!();
        game.Until(() => game.Stage.HasText("then 5 coins are yours"));
        game.Stage.Run(11);
        game.Clock.Jump(TimeSpan.FromSeconds(10));
        game.Tap("AdScreen/Close");
        game.Until(() => game.Stage.HasText("That was the last video for today, but offers bring coins, too."));
        // Taps don't count while the prize comes in.
        game.Stage.Run(1);
        game.TapText("Offers");
        game.Until(() => game.Stage.HasText("20 coins are yours"));
    }

    [Fact]
    public void Who_pays_again_and_again_sees_until_when_and_where_it_ends()
    {
        using var game = new TestGame(new Outside(Door.Subscription));
        // That he pays is told last.
        game.FirstCut = static address =>
        {
            SlowLine.Steady = address.Contains("/user_data", StringComparison.Ordinal) ? 5 : 0.05;
            return Cut.None;
        };
        game.Open();
        game.Tap("Guest");
        game.UntilHome();
        Root.DialogManager.SpawnDialogWithData<SettingsScreenViewModel>();
        game.TapText("Your subscription");
        game.Until(() => game.Stage.HasText("Friday, August 11, 2023"));
        game.TapText("End subscription");
        game.TapText("Go there");
        Assert.Equal([$"https://{StoreHost}/account"], game.Stage.TakePages());
    }

    [Fact]
    public void Where_the_law_says_so_players_find_the_page_on_the_sale_of_their_data()
    {
        using var game = Open(Door.DataSale);
        game.Until(() => Root.ComplianceManager.ShouldShowCcpaCell);
        Assert.NotNull(Root.ComplianceManager.GetCCPAUrl());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_has_an_address_is_asked_for_news_by_mail_where_somebody_writes(bool isOpen)
    {
        using var game = isOpen ? Open(Door.NewsByMail) : Open();
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call =>
            call.Data.Run($"update accounts set email = 'ann@example.org' where id = {player.Value}")
        );
        game.Open();
        game.Until(() => Root?.UserManager.CurrentUserProfile.Value?.Email is { Length: > 0 });
        var asking = Root.Get<EmailOptInUIManager>().Popups.Single().ShouldShow();
        game.Until(() => asking.IsCompleted);
        Assert.Equal(isOpen, asking.IsCompletedSuccessfully && IsTrue(asking));

        static bool IsTrue(Task<bool> answer) => answer.GetAwaiter().GetResult();
    }

    [Fact]
    public void The_system_asks_after_a_word_of_the_game()
    {
        using var game = Open(Door.TrackingConsent);
        var consent = Root.Get<AppTrackingConsentUIManager>();
        Assert.True(consent.ShouldShowConsentPrompt());
        consent.ShowConsentPrompt();
        game.TapText("Continue");
        game.Until(() => consent.Model.Status == ATTrackingManagerAuthorizationStatus.Denied);
        consent.ShowConsentPrompt();
        game.Until(() => game.Stage.HasText("You’ve said no"));
    }

    [Fact]
    public void Who_may_know_of_the_player_is_decided_in_the_settings()
    {
        using var game = Open(Door.AdPartner);
        game.Until(() => Root.AdsManager.IsCmpEnabled);
        var told = new List<bool>();
        Root.AdsManager.DravManager.Consent.ConsentChanged += partners => told.Add(partners["partner"]);
        Root.DialogManager.SpawnDialogWithData<SettingsScreenViewModel>();
        foreach (var isAllowed in (bool[])[true, false])
        {
            game.TapText("Privacy choices");
            game.TapText("The counter");
            game.TapText("Save");
            game.Until(() => !game.Stage.Has("SettingsAds") && game.Stage.HasText("Settings"));
            Assert.Equal(isAllowed, told[^1]);
        }
        game.TapText("Privacy choices");
        game.TapText("Leave it as it is");
        game.Until(() => !game.Stage.Has("SettingsAds"));
        Assert.Equal([true, false, false], told);
    }

    [Fact]
    public void Without_them_there_is_only_the_game()
    {
        using var game = Open();
        Assert.False(game.Stage.Has("RewardDrawer/Sheet/Handle"));
        TakeToStore(game);
        Assert.False(game.Stage.HasText("More in the browser") || game.Stage.HasText("Try something, get coins"));
        Assert.False(Root.SubscriptionsManager.IsSubscribed || Root.AdsManager.IsCmpEnabled);
        Assert.False(Root.Get<AppTrackingConsentUIManager>().ShouldShowConsentPrompt());
        Assert.Empty(game.Backend.UnknownRequests);
    }

    private static TestGame Open(params Door[] doors)
    {
        var game = new TestGame(doors.Length > 0 ? new Outside(doors) : null);
        game.Open();
        game.Tap("Guest");
        game.Until(static () =>
            Root.ExvoManager.CurrentState.Value == ExvoManager.State.NetworkDataAvailable
            && Root.EconomyManager.HasFetchedInventorySinceColdLaunch.Value
        );
        game.UntilHome();
        return game;
    }

    private static void TakeToStore(TestGame game)
    {
        Root.NavigationManager.NavigateTo(NavigationRoute.Store);
        game.Until(() => game.Stage.HasText("Store") && Root.StoreManager.StorePackages.Count > 0);
        game.Settle();
    }

    private static void Follow(string link) =>
        Root.DeepLinkManager.HandleLink(link).DoNotAwait(Brisko.Core.QLogger.Log<StoreDoorsTest>.Instance);
}
