using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class PurchaseTest : IAsyncLifetime
{
    private const string Pack = "com.brisko.lexa3.coin.550";

    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _ann;
    private readonly Phone _ben;

    public PurchaseTest() => (_ann, _ben) = (new Phone(_backend), new Phone(_backend));

    public async ValueTask InitializeAsync()
    {
        await _ann.Play();
        await _ben.Play();
    }

    [Fact]
    public async Task Who_pays_gets_it_once_however_often_the_receipt_comes()
    {
        var order = await Buy(_ann, "r1");
        Assert.Equal(order, await Buy(_ann, "r1"));
        Assert.Equal(409, (await Ask(_ann, "device_store/purchases", Wish("r2"))).Status);
        Assert.Equal(404, await Confirm(_ann, order));
        Assert.Equal(404, (await Ask(_ann, "device_store/purchases/finish", new { token = order.Token })).Status);

        using var ear = new Ear(_backend);
        await ear.LogIn(_ann);
        var answers = await _ann.Await(
            Task.WhenAll(Enumerable.Range(0, 100).Select(_ => Ask(_ann, "iap/v3/transactions", order.ToTransaction())))
        );
        Assert.All(answers, answer => Assert.Equal(order.Id, (string)answer.Answer.transaction.transaction_identifier));
        Assert.Equal("""{"iap_client_request_id":"r1"}""", (string)answers[0].Answer.transaction.customAttributes);
        Assert.Equal(550, await CoinsOf(_ann));
        Assert.StartsWith("ipub type:hqx|inventory-updated", await ear.Hear());
        var granted = await ear.Hear();
        Assert.StartsWith("ipub type:hqx|iap-granted", granted);
        Assert.Contains(order.Id, granted);

        Assert.Equal(200, await Confirm(_ann, order));
        Assert.Equal(404, await Confirm(_ben, order));
        for (var i = 0; i < 2; i++)
            Assert.Equal(200, (await Ask(_ann, "device_store/purchases/finish", new { token = order.Token })).Status);
        Assert.NotEqual(order.Id, (await Buy(_ann, "r3")).Id);
    }

    [Fact]
    public async Task Of_purchases_that_are_only_begun_the_latest_are_kept()
    {
        var paid = await Buy(_ann, "paid");
        for (var wish = 0; wish < 50; wish++)
            await Ask(_ann, "iap/v3/transactions/initialize", Wish($"{wish}"));
        var kept = _backend.Do(static _ => { }).Data.Number($"select count(*) from orders where id is null");
        Assert.Equal(20, kept);
        Assert.Equal(200, await HandIn(_ann, paid));
        await Ask(_ann, "device_store/purchases/finish", new { token = paid.Token });
        Assert.Equal(200, await HandIn(_ann, await Buy(_ann, "49")));
    }

    [Fact]
    public async Task Nobody_gets_anything_for_a_receipt_that_is_not_his()
    {
        var order = await Buy(_ann, "r1");
        Assert.Equal(428, await HandIn(_ben, order));
        Assert.Equal(428, await HandIn(_ann, order with { Receipt = order.Receipt.Replace("550", "2600") }));
        Assert.Equal(428, await HandIn(_ann, order with { Signature = "x" }));
        Assert.Equal(428, await HandIn(_ann, order with { Id = "GPA.1" }));
        var simulated = new JObject
        {
            ["product_id"] = Pack,
            ["transaction_identifier"] = "t",
            ["receipt_data"] = "",
            ["device"] = new JObject { ["store"] = "simulator" },
        };
        Assert.Equal(428, (await Ask(_ann, "iap/v3/transactions", simulated)).Status);
        Assert.Equal((0, 0), (await CoinsOf(_ann), await CoinsOf(_ben)));

        var (_, receipts) = await _ben.Ask(WebMethod.Get, "device_store/purchases");
        Assert.Empty((JArray)receipts.purchases);
        Assert.Equal(200, await HandIn(_ann, order));
        Assert.Equal(550, await CoinsOf(_ann));
    }

    [Fact]
    public async Task What_nobody_sells_is_refused_before_anybody_pays()
    {
        var wish = new { request_id = "r1", product_id = "lxo3_word_finder_1" };
        var (_, opened) = await Ask(_ann, "iap/v3/transactions/initialize", wish);
        Assert.True((bool)opened.screen_result.success);
        Assert.False((bool)opened.auth_result.success);
        Assert.Equal(404, (await Ask(_ann, "device_store/purchases", wish)).Status);
    }

    public ValueTask DisposeAsync()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
        return ValueTask.CompletedTask;
    }

    private static object Wish(string request) =>
        new
        {
            request_id = request,
            product_id = Pack,
            custom_attributes = new { iap_client_request_id = request },
        };

    private static async Task<Bought> Buy(Phone phone, string request)
    {
        await Ask(phone, "iap/v3/transactions/initialize", Wish(request));
        var (_, order) = await Ask(phone, "device_store/purchases", Wish(request));
        var receipt = (string)order.receipt;
        dynamic purchase = JObject.Parse(receipt);
        return new Bought((string)purchase.orderId, receipt, (string)order.signature, (string)purchase.purchaseToken);
    }

    private static async Task<int> HandIn(Phone phone, Bought receipt) =>
        (await Ask(phone, "iap/v3/transactions", receipt.ToTransaction())).Status;

    private static async Task<int> Confirm(Phone phone, Bought order) =>
        (await phone.Ask(WebMethod.Get, $"hqx/transaction_history?transaction_identifier={order.Id}")).Status;

    private static async Task<int> CoinsOf(Phone phone) =>
        (int)(await phone.Ask(WebMethod.Get, "hqx/coin_transactions/balance")).Answer.coin_balance;

    private static Task<(int Status, dynamic Answer)> Ask(Phone phone, string path, object body) =>
        phone.Ask(WebMethod.Post, path, body);

    private sealed record Bought(string Id, string Receipt, string Signature, string Token)
    {
        public object ToTransaction() =>
            new
            {
                transaction_identifier = Id,
                receipt_data = Receipt,
                receipt_signature = Signature,
            };
    }
}
