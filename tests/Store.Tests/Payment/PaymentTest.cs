using Brisko.Payments.IAP;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

public sealed class PaymentTest : IDisposable
{
    private const string Pack = "com.brisko.lexa3.coin.550";

    private readonly List<string> _heard = [];
    private TestApp _app = new(table => table.AddAllBelowFeatures());
    private HqxId _player;

    public PaymentTest() => Begin();

    private InAppPurchaserBase Purchaser => _app.Kit<InAppPurchaserBase>();

    [Fact]
    public void A_player_gets_what_he_confirms()
    {
        for (var i = 0; i < 2; i++)
        {
            Buy();
            _app.Until(() => _heard.Count > i);
            Finish();
        }
        Assert.Equal([$"{Pack} $4.99", $"{Pack} $4.99"], _app.PurchaseSheet.Asked);
        Assert.Equal(1100, Coins());

        _app.PurchaseSheet.Answer = _ => Task.FromResult(false);
        Buy();
        _app.Until(() => _heard[^1] == "Cancelled");
        Assert.Equal(1100, Coins());
    }

    [Fact]
    public void Two_taps_ask_once_more_but_buy_nothing_that_is_still_on_its_way()
    {
        Buy();
        Buy();
        _app.Until(() => _heard.Count > 1);
        Assert.Contains("PurchaseError", _heard);
        Assert.Single(_app.PurchaseSheet.Asked);
        Assert.Equal(550, Coins());
    }

    [Theory]
    [InlineData("the sheet is open", false)]
    [InlineData("device_store/purchases", true)]
    [InlineData("iap/v3/transactions", true)]
    [InlineData("nothing is finished", true)]
    [InlineData("device_store/purchases/finish", false)]
    public void After_a_kill_the_player_has_what_he_paid_for(string killedAt, bool isToldAgain)
    {
        var isPaid = killedAt != "the sheet is open";
        if (!isPaid)
            _app.PurchaseSheet.Answer = _ => new TaskCompletionSource<bool>().Task;
        var isKilled = false;
        _app.Connection.NextCut = url =>
        {
            if (isKilled)
                return Cut.BeforeRequest;
            isKilled = url.EndsWith(killedAt, StringComparison.Ordinal);
            return isKilled ? Cut.BeforeAnswer : Cut.None;
        };
        Buy();
        _app.Until(() => isKilled || _heard.Count > 0 || (!isPaid && _app.PurchaseSheet.Asked.Count > 0));
        if (killedAt.EndsWith("finish", StringComparison.Ordinal))
        {
            _ = Purchaser.FinishTransaction(_heard[^1]);
            _app.Until(() => isKilled);
        }

        _app = _app.Restart();
        _heard.Clear();
        Begin();
        if (isToldAgain)
        {
            _app.Until(() => _heard.Count > 0);
            Finish();
        }
        var restored = false;
        Purchaser.PurchaseRestored += (_, _) => restored = true;
        Purchaser.RestorePurchases();
        _app.Until(() => restored);
        Assert.Equal(isToldAgain ? 1 : 0, _heard.Count);
        Assert.Equal(isPaid ? 550 : 0, Coins());
    }

    public void Dispose() => _app.Dispose();

    private void Begin()
    {
        _player = _app.Play();
        var service = _app.Kit<IAPPurchaseService>();
        Assert.True(_app.Wait(service.AcquireIapSession(new ExpiringToken(), _app.IsOnline, false)));
        Purchaser.PurchaseCompleted += (_, e) => _heard.Add(e.TransactionId);
        Purchaser.PurchaseCancelled += (_, _) => _heard.Add("Cancelled");
        Purchaser.PurchaseFailed += (_, e) => _heard.Add($"{e.Error}");
        Assert.True(_app.Wait(Purchaser.Initialize()).IsSuccessful);
    }

    private void Buy() => _ = Purchaser.Purchase(new PurchaseRequest(Pack));

    private void Finish() => Assert.True(_app.Wait(Purchaser.FinishTransaction(_heard[^1])).IsSuccessful);

    private int Coins()
    {
        var coins = 0;
        _app.Backend.Do(call => coins = call.Feature<Wallet>().Count(call, _player, Wallet.Coins));
        return coins;
    }
}
