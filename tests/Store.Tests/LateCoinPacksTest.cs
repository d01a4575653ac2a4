using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Store;

namespace Lexaloo.Tests.Store;

public sealed class LateCoinPacksTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<GameboardViewModel>().AddStore()
    );

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Who_needs_coins_before_the_game_knows_what_they_cost_waits_and_can_buy_some()
    {
        var store = _app.Get<StoreUIManager>();
        var packages = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "get_packages_index" ? packages.Task : Task.CompletedTask;
        _app.Play();
        _ = store.ShowMiniStore("test", "out_of_coins", EconomyManager.StoreCoinProductId, true);
        _app.Run(2);
        Assert.True(_app.Stage.HasText("One moment…"));
        packages.SetResult();
        _app.Until(() =>
        {
            _app.Run(0.1);
            return _app.Stage.HasText("More coins");
        });
    }
}
