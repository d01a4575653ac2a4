using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Store;

namespace Lexaloo.Tests.Store;

public sealed class NoAdsTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<GameboardViewModel>().AddStore()
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Quiet_for_good_is_on_sale_until_the_player_has_it()
    {
        var store = _app.Get<StoreManager>();
        var economy = _app.Get<EconomyManager>();
        var player = _app.Play();
        _app.Until(() => store.GetPremiumSections().Best.Any(IsQuiet));

        _app.Backend.Do(call => call.Feature<Backend.Wallet>().Give(call, player, "lxo3_bundle_ads_free", "test"));
        economy.FetchCurrentUserInventory();

        _app.Until(() => economy.HasPermanentNoAds());
        Assert.DoesNotContain(store.GetPremiumSections().Best, IsQuiet);
    }

    private static bool IsQuiet(StorePackageSectionModel section) => section.OfferCode == "ads_free_bundle";
}
