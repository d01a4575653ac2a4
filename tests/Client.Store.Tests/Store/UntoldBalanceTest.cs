using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>Somebody has just logged in, and what he has is still on its way.</summary>
public sealed class UntoldBalanceTest : IDisposable
{
    private readonly TestGame _game = new();
    private bool _isTold;

    /// <summary>It matters which answers come, and not when.</summary>
    public UntoldBalanceTest() => SlowLine.Steady = 0.1;

    private static EconomyManager Economy => ModelRoot.Instance!.EconomyManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void He_may_buy_what_he_can_pay()
    {
        _game.CutsLine = () => !_isTold;
        _game.FirstCut = CutInventory;
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("StoreHomeTab");
        _game.Tap("BuyWithCoins");
        Assert.Equal(0, Economy.CoinBalance);
        _game.Tap("PurchaseConfirmation/Screen/Panel/Accept");
        _game.Until(() => _game.Stage.HasText("One moment…"));
        _isTold = true;
        _game.Until(() => _game.Stage.Has("PurchaseSuccess"));
    }

    [Fact]
    public void He_pays_for_no_helper_that_he_has()
    {
        _game.BeginFirstGame();
        _game.Until(static () => Economy.GetRemainingUses(EconomyManager.StoreWordFinderProductId) == 3);
        BeFasterThanInventory();
        _game.Tap("Helpers/WordClue");
        _game.Tap("Cta");
        _game.Until(() => _game.Stage.HasText("One moment…"));
        _isTold = true;
        _game.Until(static () => Economy.GetRemainingUses(EconomyManager.StoreWordFinderProductId) == 2);
        Assert.Equal(100, Economy.CoinBalance);
    }

    [Fact]
    public void He_reads_no_number_of_coins_in_the_store_of_his_club()
    {
        _game.OpenWithClub("Bees");
        BeFasterThanInventory();
        _game.Tap("Choices/Store");
        _game.Until(() => _game.Stage.Has("Wallets/Coins/Balance"));
        Assert.Equal(("", ""), Shown());
        _isTold = true;
        _game.Until(() => Shown() == ("100", "20"));

        (string, string) Shown() =>
            (_game.Stage.Text("Wallets/Coins/Balance"), _game.Stage.Text("Wallets/Wallet/Balance"));
    }

    private void BeFasterThanInventory()
    {
        // One of them may have it with it.
        _game.AwaitAnswers();
        _game.NextCut = CutInventory;
        (Economy.Model.InventoryVersion, Economy.HasFetchedInventorySinceColdLaunch.Value) = (0, false);
        Economy.Model.InventoryItemMap.Clear();
        _ = Economy.FetchCurrentUserInventory();
    }

    private Cut CutInventory(string address) =>
        !_isTold
        && (
            address.Contains("/inventory_items", StringComparison.Ordinal)
            || address.Contains("/games?", StringComparison.Ordinal)
        )
            ? Cut.BeforeRequest
            : Cut.None;
}
