using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class UntoldBalanceTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_logs_in_may_buy_before_he_is_told_what_he_has()
    {
        var isTold = false;
        _game.CutsLine = static () => true;
        _game.FirstCut = address =>
            !isTold
            && (
                address.Contains("/inventory_items", StringComparison.Ordinal)
                || address.Contains("/games?", StringComparison.Ordinal)
            )
                ? Cut.BeforeRequest
                : Cut.None;
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("StoreHomeTab");
        _game.Tap("BuyWithCoins");
        Assert.Equal(0, ModelRoot.Instance!.EconomyManager.CoinBalance);
        _game.Tap("PurchaseConfirmation/Screen/Panel/Accept");
        _game.Until(() => _game.Stage.HasText("One moment…"));
        isTold = true;
        _game.Until(() => _game.Stage.Has("PurchaseSuccess"));
    }
}
