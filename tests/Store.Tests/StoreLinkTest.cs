using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Store;

public sealed class StoreLinkTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<GameboardViewModel>().AddStore()
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void What_a_link_offers_at_the_start_is_judged_when_it_is_known_what_is_for_sale()
    {
        // The store's screen isn't part of this app.
        using var expected = new RecordedLog();
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "get_packages_index" ? answer.Task : Task.CompletedTask;
        _app.Get<StoreUIManager>();
        _app.Play();
        var link = Follow("lxo3_word_finder_1");
        _app.Run(2);
        Assert.False(_app.Stage.HasText("No longer for sale"));
        answer.SetResult();
        _app.Until(() => _app.Stage.HasText("Buy 1 word clue?"));
        Assert.True(link.IsCompleted);
    }

    [Fact]
    public void A_link_to_coins_for_banners_leaves_the_player_where_he_is()
    {
        _app.Get<StoreUIManager>();
        var navigation = _app.Get<NavigationManager>();
        _app.Play();
        var link = Follow(EnableBannerAdsForCoinsManager.PackageId);
        _app.Until(() => link.IsCompleted);
        Assert.NotEqual(NavigationRoute.Store, navigation.CurrentRoute.Value?.RouteName);
    }

    private async Task Follow(string package)
    {
        var store = _app.Get<StoreUIManager>();
        var link = new DeepLinkParameters { LxPackageID = package };
        await store.WhenKnown(link);
        await store.ExecuteDeepLink(link);
    }
}
