using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.App;

public sealed class IAPPurchaseServiceTest : IDisposable
{
    private readonly TestApp _app;
    private (int Status, string Text) _answer = (200, "{}");

    public IAPPurchaseServiceTest()
    {
        _app = new TestApp(
            static _ => { },
            http =>
            {
                http.Response.StatusCode = _answer.Status;
                return http.Response.WriteAsync(_answer.Text);
            }
        );
        var session = new ServiceSession(null, new Vrid(42), default, default, null);
        session.SetToken("game", DateTime.MaxValue);
        _app.Kit<ServiceClientBase>().SetSession(session);
    }

    private IAPPurchaseService Service => _app.Kit<IAPPurchaseService>();

    [Fact]
    public void A_token_serves_until_shortly_before_its_end()
    {
        var token = new ExpiringToken();
        Assert.Equal(1, Acquire(token, hoursLeft: 24));
        Assert.Equal(0, Acquire(token));
        Service.ClearOverrideSession();
        Assert.Null(_app.Kit<ServiceClientLexaNetworkAppId>().Session);
        Assert.Equal(0, Acquire(token));
        _app.Skip(TimeSpan.FromHours(23.6));
        Assert.Equal(1, Acquire(token, hoursLeft: 24));
        Assert.Equal(1, Acquire(token, hoursLeft: 24, requestNewToken: true));
        Assert.Equal("purchases", _app.Kit<ServiceClientLexaNetworkAppId>().Session!.Token);
        Assert.Equal("game", _app.Kit<ServiceClientBase>().Session!.Token);
    }

    [Theory]
    [InlineData(422, """{"error":"package products do not match"}""", false)]
    [InlineData(422, """{"error":"other"}""", true)]
    [InlineData(500, "", true)]
    [InlineData(200, "{}", true)]
    public void Only_a_clear_no_keeps_a_player_from_buying(int status, string text, bool matches)
    {
        _answer = (status, text);
        PackageProductMetaData[] products = [new("coin", 100)];
        Assert.Equal(matches, _app.Wait(Service.ValidateProductsMatch("p", "m", "0.99", products, "7", new HqxId(12))));
    }

    [Fact]
    public void The_web_store_tells_what_was_bought_since()
    {
        _answer = (
            200,
            """
            {"transaction_history":[{"transaction_identifier":"t","product_id":"m","adjustments":{"coins":550},
             "transaction_date":8000000000,"package":{"package_products":[{"product_identifier":"coin","quantity":550}]}}]}
            """
        );
        var bought = _app.Wait(Service.FetchTransactionHistory(7)).ResponseValue!.TransactionHistory!.Single();
        Assert.Equal("/hqx/qstore_transaction_history?last_retrieved_timestamp=7", _app.BackEnd.Requests[^1].Target);
        Assert.Equal(
            ("m", 550, 8000000000),
            (bought.MtxIdentifier, bought.Adjustments!["coins"], bought.TransactionDate)
        );
        Assert.Equal(new TransactionProduct("coin", 550, null), bought.Package!.PackageProducts!.Single());
    }

    public void Dispose() => _app.Dispose();

    /// <returns>How often the back end was asked.</returns>
    private int Acquire(ExpiringToken token, int hoursLeft = 0, bool requestNewToken = false)
    {
        var end = _app.Clock.GetUtcNow().AddHours(hoursLeft).ToUnixTimeSeconds();
        _answer = (200, $$"""{"token":"purchases","expiry":{{end}}}""");
        var before = _app.BackEnd.Requests.Length;
        Assert.True(_app.Wait(Service.AcquireIapSession(token, _app.IsOnline, requestNewToken)));
        return _app.BackEnd.Requests.Length - before;
    }
}
