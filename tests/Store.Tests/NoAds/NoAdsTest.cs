using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Store;

namespace Lexaloo.Tests.Store;

public sealed class NoAdsTest : IDisposable
{
    private TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<GameboardViewModel>().AddStore()
    );

    private InboxMessageModel? Message => _app.Get<InboxManager>().GetMessage("EnableBannerAdsInboxMessage");

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Quiet_for_good_is_on_sale_until_the_player_has_it()
    {
        var store = _app.Get<StoreManager>();
        var economy = _app.Get<EconomyManager>();
        var player = _app.Play();
        _app.Backend.Do(call => call.Data.Run($"insert into ad_views values ({player.Value}, {"banner"}, 0, 1)"));
        _app.Wait(_app.Get<ExvoManager>().FetchPostAuthExperiments());
        _app.Until(() => store.GetPremiumSections().Best.Any(IsQuiet));

        _app.Backend.Do(call => call.Feature<Backend.Wallet>().Give(call, player, "lxo3_bundle_ads_free", "test"));
        economy.FetchCurrentUserInventory();

        _app.Until(() => economy.HasPermanentNoAds());
        Assert.DoesNotContain(store.GetPremiumSections().Best, IsQuiet);
    }

    [Fact]
    public void Banners_end_the_moment_quiet_days_begin_and_return_after_them()
    {
        var ads = _app.Get<AdsManager>();
        var economy = _app.Get<EconomyManager>();
        var player = _app.Play();
        _app.Until(() => ads.IsDravSdkInitialized.Value);
        _app.Stage.Show("store/BannerRoom");
        _app.Until(() => _app.Stage.Has("AdStrip"));

        _app.Backend.Do(call => call.Feature<Backend.Wallet>().Give(call, player, "lxo3_ads_free_iap_1", "test"));
        economy.FetchCurrentUserInventory();
        _app.Until(() => economy.HasNoAds());
        _app.Run(0.1);
        Assert.False(_app.Stage.Has("AdStrip"));

        _app.Backend.Do(call => call.Data.Run($"update inventory set expires = {call.Unix} where expires is not null"));
        economy.FetchCurrentUserInventory();
        _app.Until(() => _app.Stage.Has("AdStrip"));
    }

    [Theory]
    [InlineData(Loss.Nothing)]
    [InlineData(Loss.Answer)]
    [InlineData(Loss.Request)]
    public void Who_has_quiet_for_good_gets_coins_for_letting_banners_back(Loss loss)
    {
        using var expected = new RecordedLog();
        var player = _app.Play();
        _app.Backend.Do(call => call.Feature<Backend.Wallet>().Give(call, player, "lxo3_bundle_ads_free", "test"));
        _app.Skip(TimeSpan.FromDays(28));
        _app = _app.Restart();
        _ = _app.Get<InboxManager>();
        var economy = _app.Get<EconomyManager>();
        var offer = _app.Get<EnableBannerAdsForCoinsManager>();
        _app.Play();
        _app.Until(() => offer.CanShowOffer);
        _app.Until(() => Message is { HasEnded: false });
        var coins = economy.CoinBalance;

        offer.ShowOfferDialog(EnableBannerAdsOfferSource.Store);
        _app.Until(() => _app.Stage.HasText("Give up “No promo banners, for good”?"));
        Assert.Contains("$3.99", _app.Stage.Describe());
        _app.Run(1);
        _app.Answers.Lost = request => request.RequestId == "post_packages_grant" ? loss : Loss.Nothing;
        _app.Stage.Tap(text: "Give it up");
        if (loss != Loss.Nothing)
        {
            _app.Until(() => _app.Stage.HasText("On its way"));
            _app.Answers.Lost = null;
            _app.Run(60);
        }

        _app.Until(() => economy.HasBannerAdsEnabledForCoins());
        Assert.Equal(coins + 400, economy.CoinBalance);
        Assert.True(economy.HasNoAds() && !economy.HasNoBannerAds());
        Assert.Empty(offer.StoreSections);
        _app.Until(() => Message is null or { HasEnded: true });
    }

    [Fact]
    public void What_was_just_bought_stands_in_the_store_and_is_not_asked_back()
    {
        var economy = _app.Get<EconomyManager>();
        var offer = _app.Get<EnableBannerAdsForCoinsManager>();
        _ = _app.Get<InboxManager>();
        var player = _app.Play();
        _app.Until(() => economy.HasFetchedPackages.Value);
        Assert.Empty(offer.StoreSections);
        _app.Backend.Do(call => call.Feature<Backend.Wallet>().Give(call, player, "lxo3_bundle_ads_free", "test"));
        economy.FetchCurrentUserInventory();
        _app.Until(() => offer.StoreSections.Any());

        _app.Skip(TimeSpan.FromDays(27));
        _app = _app.Restart();
        offer = _app.Get<EnableBannerAdsForCoinsManager>();
        _ = _app.Get<InboxManager>();
        _app.Play();
        _app.Until(() => offer.StoreSections.Any());
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("StoreHomeTab");
        _app.Stage.Show("store/StorePanel", panel => panel.Get<StoreSectionContainerViewModel>()!.Initialize(tab));
        _app.Until(() => _app.Stage.Has("BannersForCoins"));

        Assert.True(_app.Stage.HasText("No promo banners, for good"));
        Assert.False(_app.Stage.HasText("See"));
        Assert.Null(Message);
    }

    private static bool IsQuiet(StorePackageSectionModel section) => section.OfferCode == "ads_free_bundle";
}
