/*
 * Tests buying coins for money: the price from the store, the payment sheet, and coins that arrive
 * once although the line drops or the game is killed after payment. The constructor runs Begin,
 * which has to be repeated after a Restart because that replaces _app. Pack and Economy are looked
 * up at each use and so belong to the present app. PurchaseSheet.Answer decides whether the player
 * pays, and Connection.NextCut which requests fail.
 */
using Lexaloo.Game;

namespace Lexaloo.Tests.Game;

public sealed class IAPManagerTest : IDisposable
{
    private TestApp _app = new(static table =>
    {
        table.AddLinks();
        table.AddLogin();
        table.AddPlayers();
        table.AddGames();
        table.AddExperiments();
        table.AddRemoteStorage();
        table.AddSettings();
        table.AddTileStyles();
        table.AddWallet();
    });

    public IAPManagerTest() => Begin();

    private EconomyManager Economy => _app.Get<EconomyManager>();

    private PackageModel Pack => Economy.GetPackageModel("com.brisko.lexa3.coin.550")!;

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Coins_cost_what_the_store_says_and_come_once()
    {
        Assert.Equal("$4.99", Pack.LocalizedCost);
        Assert.Equal(PurchasePackageError.NoError, Buy());
        // The pack adds 550 to the first 100, and the second one makes 1200. The sheet must have
        // come up for each purchase.
        Assert.Equal(650, Economy.CoinBalance);
        Assert.Equal(PurchasePackageError.NoError, Buy());
        Assert.Equal(1200, Economy.CoinBalance);
        Assert.Equal(["com.brisko.lexa3.coin.550 $4.99", "com.brisko.lexa3.coin.550 $4.99"], _app.PurchaseSheet.Asked);
    }

    [Fact]
    public void Who_doesnt_pay_gets_nothing_and_is_asked_once_at_a_time()
    {
        var answer = new TaskCompletionSource<bool>();
        // Leaves the sheet open until the test answers, so that the second try meets an unfinished
        // one. It ends at once as cancelled, and the sheet isn't shown again.
        _app.PurchaseSheet.Answer = _ => answer.Task;
        var first = Economy.PurchasePackage(Pack);
        _app.Until(() => _app.PurchaseSheet.Asked.Count == 1);
        Assert.Equal(PurchasePackageError.UserCancelled, Buy());
        answer.SetResult(false);
        Assert.Equal(PurchasePackageError.UserCancelled, _app.Wait(first).ErrorValue);
        Assert.Equal((100, 1), (Economy.CoinBalance, _app.PurchaseSheet.Asked.Count));
    }

    [Fact]
    public void Coins_show_at_once_though_an_older_inventory_is_still_on_its_way()
    {
        var comes = new TaskCompletionSource();
        // Holds the inventory answers, so the coins must show without them: 100 less 10 for the
        // hindsight, plus 550, is 640. After the release the older content must not change that.
        _app.Answers.Held = request => request.RequestId == "get_inventory_items" ? comes.Task : Task.CompletedTask;
        Assert.True(_app.Wait(Economy.PurchasePackage(Economy.GetPackageModel("lxo2_hindsight_1"))).IsSuccessful);
        Assert.Equal(PurchasePackageError.NoError, Buy());
        Assert.Equal(640, Economy.CoinBalance);
        comes.SetResult();
        _app.Run(5);
        Assert.Equal(640, Economy.CoinBalance);
    }

    /// <summary>He isn't kept waiting for a connection that may be away for the night.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_paid_as_the_connection_went_is_on_its_way_until_it_is_back(bool isClosedMeanwhile)
    {
        var isAway = false;
        // Only addresses with purchases in them are cut, and only after payment, so the purchase
        // can get as far as the sheet.
        _app.Connection.NextCut = url =>
            isAway && url.Contains("purchases", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        // The assignment is also the answer: the player pays, and the line goes at that very
        // moment.
        _app.PurchaseSheet.Answer = _ => Task.FromResult(isAway = true);
        var purchase = Economy.PurchasePackage(Pack);
        _app.Until(() => isAway);
        _app.Run(40);
        Assert.True(purchase.IsCompleted);
        // The purchase has to end within the 40 seconds as pending, not as failed, since the money
        // is already spent.
        Assert.Equal(PurchasePackageError.PurchasePending, _app.Wait(purchase).ErrorValue);
        // An hour passes in steps of a minute, so the app can try and fail again along the way.
        for (var times = 0; times < 60; times++)
            _app.Skip(TimeSpan.FromMinutes(1));
        isAway = false;
        if (isClosedMeanwhile)
        {
            _app = _app.Restart();
            Begin();
        }
        _app.Skip(TimeSpan.FromMinutes(1));
        // 100 and 550: the coins come without another purchase, whether or not the game was
        // closed.
        _app.Until(() => Economy.CoinBalance == 650);
    }

    /// <param name="lost">The request whose answer never comes before the game is killed.</param>
    [Theory]
    [InlineData("device_store/purchases")]
    [InlineData("iap/v3/transactions")]
    [InlineData("transaction_history")]
    [InlineData("device_store/purchases/finish")]
    public void What_was_paid_comes_after_a_kill_too(string lost)
    {
        var isLost = false;
        _app.Connection.NextCut = url =>
        {
            // Once the wanted request was seen, isLost stays true and later answers are lost as
            // well, as if the game had stopped there. The query is cut off first, and matching the
            // end keeps "device_store/purchases" apart from its "finish" request.
            isLost |= url.Split('?')[0].EndsWith(lost, StringComparison.Ordinal);
            return isLost ? Cut.BeforeAnswer : Cut.None;
        };
        _ = Economy.PurchasePackage(Pack);
        _app.Until(() => isLost);
        _app = _app.Restart();
        Begin();
        _app.Until(() => Economy.CoinBalance == 650);
        _app.Run(1);
        // Another purchase has to go through and add 550 just once; a leftover of the first would
        // block it or show in the total.
        Assert.Equal(PurchasePackageError.NoError, Buy());
        Assert.Equal(1200, Economy.CoinBalance);
    }

    /// <summary>
    /// Turns the result into a single value to compare. The error is read only where the purchase
    /// failed.
    /// </summary>
    private PurchasePackageError Buy()
    {
        var result = _app.Wait(Economy.PurchasePackage(Pack));
        return result.IsSuccessful ? PurchasePackageError.NoError : result.ErrorInfo.Error;
    }

    private void Begin()
    {
        _app.Get<EconomyManager>();
        _app.Play();
        // After a restart the balance may already be 650, so 100 is only the least. The price
        // comes from the store and is needed before Pack can be bought.
        _app.Until(() => Economy.HasFetchedPackages.Value && Economy.CoinBalance >= 100 && Pack.LocalizedCost != null);
    }
}
