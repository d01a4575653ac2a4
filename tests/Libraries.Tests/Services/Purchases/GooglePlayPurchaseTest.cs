/*
 * Checks purchases through Google Play from the request to the finished transaction, with the
 * store's plugin and the back end both played by Shop. A purchase goes to the plugin, the test
 * answers for the store, the receipt is handed in as "transactions", and the outcome appears in
 * Heard. The tests cover refusals, purchases made at the same time, repeated tries, a restart, a
 * change of player and restored purchases. AnswerBought gives the store's answer for a purchase
 * that was paid, and AssertNoSecrets makes sure that receipts don't reach logs or tracking.
 */
using Brisko.Core.JsonUtil;
using Brisko.Payments.IAP;

namespace Lexaloo.Tests.Services.Purchases;

public sealed class GooglePlayPurchaseTest : IDisposable
{
    /// <summary>
    /// Used as the signature and as the beginning of the token, so one search finds both.
    /// </summary>
    private const string Secret = "sEcReT";

    private readonly Shop _shop = new();

    [Fact]
    public async Task What_is_bought_is_handed_in_told_and_finished()
    {
        _shop.Start();
        var request = new PurchaseRequest(Shop.Pack, new Dictionary<string, object?> { ["place"] = "store" });
        var step = _shop.Purchaser.Purchase(request);
        Assert.Equal(
            $$"""{"product_id":"{{Shop.Pack}}","request_id":"{{request.RequestId}}"} inapp """,
            Assert.Single(_shop.Plugins.CallsOf("purchase"))
        );
        // The step stays open until the store answers, and AnswerBought ends it before it returns.
        Assert.False(step.IsCompleted);

        AnswerBought(request);
        Assert.True(step.IsCompleted);
        Assert.Equal([$"Completed GPA.1 {request.RequestId}"], _shop.Heard);
        var receipt = Assert.Single(_shop.Client.AskedOf("transactions"));
        Assert.Equal(("GPA.1", Secret), (receipt["transaction_identifier"], receipt["receipt_signature"]));
        Assert.Equal("EUR", receipt["localized_currency"]);

        // Not awaited yet, because it waits for the store's answer with the same token, which is
        // given below.
        var finish = _shop.Purchaser.FinishTransaction("GPA.1");
        Assert.Equal(
            $$"""{"token":"{{Secret}}1","itemType":"inapp"}""",
            Assert.Single(_shop.Plugins.CallsOf("consumeAsync"))
        );
        _shop.Plugins.Answer(StandInPlugins.Finish, $$"""{"status":true,"token":"{{Secret}}1"}""");
        Assert.True((await finish).IsSuccessful);
        // The transaction is done, so finishing it a second time must fail.
        Assert.False((await _shop.Purchaser.FinishTransaction("GPA.1")).IsSuccessful);
        Assert.DoesNotContain(Secret, _shop.Preferences.GetString("passthrough_data_repository"));
        AssertNoSecrets();
    }

    /// <summary>
    /// Response code 1 means cancelled whatever the result code says. The last two cases claim
    /// success with purchase data that can't be read, and give values of the wrong type: both must
    /// end the purchase instead of throwing.
    /// </summary>
    [Theory]
    [InlineData("""{"RESULT_CODE":-1,"RESPONSE_CODE":1}""", "Cancelled ")]
    [InlineData("""{"RESULT_CODE":0,"RESPONSE_CODE":1}""", "Cancelled ")]
    [InlineData("""{"RESULT_CODE":0,"RESPONSE_CODE":7}""", "Failed PurchaseError")]
    [InlineData(
        """{"RESULT_CODE":0,"RESPONSE_CODE":5,"OLD_GOOGLE_PLAY_VERSION":true}""",
        "Failed GooglePlayVersionTooOld"
    )]
    [InlineData(
        """{"status":true,"RESULT_CODE":-1,"RESPONSE_CODE":0,"INAPP_PURCHASE_DATA":"x"}""",
        "Failed PurchaseError"
    )]
    [InlineData("""{"RESULT_CODE":"many","status":[1]}""", "Failed PurchaseError")]
    public void Whatever_else_the_store_says_ends_the_purchase(string answer, string heard)
    {
        _shop.Start();
        var request = new PurchaseRequest(Shop.Pack);
        var step = _shop.Purchaser.Purchase(request);
        // Position 1 is right behind the opening brace, so the request id becomes the first field
        // and the answer stays valid JSON.
        _shop.Plugins.Answer(StandInPlugins.Purchase, answer.Insert(1, $"\"request_id\":\"{request.RequestId}\","));
        Assert.True(step.IsCompleted);
        Assert.Equal([$"{heard} {request.RequestId}"], _shop.Heard);
        Assert.Empty(_shop.Client.AskedOf("transactions"));
    }

    [Fact]
    public void Two_quick_purchases_of_a_product_keep_their_own_answers()
    {
        _shop.Start();
        PurchaseRequest first = new(Shop.Pack),
            second = new(Shop.Pack),
            third = new("b");
        foreach (var request in (PurchaseRequest[])[first, second, third])
            _ = _shop.Purchaser.Purchase(request);
        // The store gets one purchase at a time, and the others wait for its answer. That is how
        // an answer without a readable request id can still be matched.
        Assert.Single(_shop.Plugins.CallsOf("purchase"));
        AnswerBought(first);
        Assert.Equal(2, _shop.Plugins.CallsOf("purchase").Count());
        // Even an answer that nobody can read lets the next one go.
        _shop.Plugins.Answer(StandInPlugins.Purchase, null);
        Assert.Contains(third.RequestId, _shop.Plugins.CallsOf("purchase").Last());
        // The second purchase got the unreadable answer and so is not reported as bought.
        Assert.Equal([$"Completed GPA.1 {first.RequestId}"], _shop.Heard);
    }

    [Fact]
    public void A_purchase_that_a_parent_must_allow_is_pending_and_comes_later()
    {
        _shop.Start();
        var request = new PurchaseRequest(Shop.Pack);
        var step = _shop.Purchaser.Purchase(request);
        // State 2 ends the step but not the purchase, which is reported as pending. The same
        // request completes when the store answers again without that state.
        AnswerBought(request, "\"INAPP_PURCHASE_STATE\":2,");
        Assert.True(step.IsCompleted);
        Assert.Equal([$"PendingApproval GPA.1 {request.RequestId}", $"Pending False {request.RequestId}"], _shop.Heard);
        AnswerBought(request);
        Assert.Equal($"Completed GPA.1 {request.RequestId}", _shop.Heard[^1]);
    }

    /// <summary>
    /// 428 is a decision, so the first try ends it. For the other three the receipt is handed in
    /// again and again until the tries are used up.
    /// </summary>
    [Theory]
    [InlineData(428, 1, "Failed ReceiptValidationError")]
    [InlineData(202, 100, "Pending True")]
    [InlineData(500, 100, "Warning Validation failed.")]
    [InlineData(0, 100, "Warning Validation failed.")]
    public void A_receipt_is_handed_in_until_the_back_end_has_decided(int status, int attempts, string heard)
    {
        _shop.Start();
        _shop.Client.Answers["transactions"] = (status, "{}");
        var request = new PurchaseRequest(Shop.Pack);
        _ = _shop.Purchaser.Purchase(request);
        AnswerBought(request);
        // Whoever hears it again doesn't hand it in twice at a time.
        AnswerBought(request);
        // Long enough on the hand-moved clock for all the tries to run out.
        _shop.Time.Advance(TimeSpan.FromHours(12));
        Assert.Equal($"{heard} {request.RequestId}", _shop.Heard[0]);
        // With 428 the first answer is already decided when the second comes, so each is handed in
        // once, which makes 2. Otherwise the second answer finds the first still under way and
        // starts no series of its own: 101 in all, not twice that.
        Assert.Equal(attempts == 1 ? 2 : 101, _shop.Client.AskedOf("transactions").Count());
        Assert.StartsWith("Failed", _shop.Heard[^1]);
        AssertNoSecrets();
    }

    [Fact]
    public void After_a_kill_the_store_tells_again_and_the_request_is_known()
    {
        _shop.Start();
        var request = new PurchaseRequest(Shop.Pack);
        _ = _shop.Purchaser.Purchase(request);
        _shop.Purchaser.Dispose();

        _shop.Start();
        // Each start asks the store once what has been bought.
        Assert.Equal(2, _shop.Plugins.CallsOf("getPurchases").Count());
        AnswerBought(request);
        Assert.Equal([$"Completed GPA.1 {request.RequestId}"], _shop.Heard);
    }

    [Fact]
    public void The_next_player_hears_nothing_of_what_the_first_has_bought()
    {
        _shop.Start();
        // With this answer the receipt is still being retried when the player changes, so there is
        // something that could reach the wrong one.
        _shop.Client.Answers["transactions"] = (500, "{}");
        var request = new PurchaseRequest(Shop.Pack);
        _ = _shop.Purchaser.Purchase(request);
        AnswerBought(request);
        _shop.Client.LogOut();
        _shop.Client.LogIn(43);
        // Emptied after the login, so that only what happens under the new player is checked.
        _shop.Heard.Clear();
        _shop.Client.Asked.Clear();
        _shop.Time.Advance(TimeSpan.FromHours(12));
        Assert.Empty(_shop.Heard);
        Assert.Empty(_shop.Client.AskedOf("transactions"));
    }

    [Fact]
    public void Earlier_purchases_are_told_before_the_store_says_that_it_has_told_all()
    {
        _shop.Start();
        // This "reclaim" is the request to the back end, the one below the call to the plugin.
        // Only the first product is complete: 7 is no object and the last has no product id, so
        // one is told.
        _shop.Client.Answers["reclaim"] = (
            200,
            """{"products":[{"product_id":"p","type":"t","transaction_id":"i"},7,{"type":"t"}]}"""
        );
        _shop.Purchaser.RestorePurchases();
        Assert.Single(_shop.Plugins.CallsOf("reclaim"));
        _shop.Plugins.Answer(StandInPlugins.Restore, $$$"""{"status":true,"receipts":{"{{{Secret}}}":"data"}}""");
        // No receipts are left, so this answer only reports the end, with no products after
        // "True".
        _shop.Plugins.Answer(StandInPlugins.Restore, """{"status":true,"receipts":{}}""");
        _shop.Plugins.Answer(StandInPlugins.Restore, """{"status":false}""");
        Assert.Equal(["Restored True 1", "Restored True ", "Restored False "], _shop.Heard);
        AssertNoSecrets();
    }

    public void Dispose() => _shop.Dispose();

    private void AnswerBought(PurchaseRequest request, string more = "")
    {
        // The purchase is JSON inside JSON, so it is serialized once more below to become a quoted
        // text. The order id is the same each time, so repeated answers concern one transaction.
        var purchase = $$"""
            {"orderId":"GPA.1","productId":"{{request.ProductId}}","purchaseTime":1,"purchaseToken":"{{Secret}}1"}
            """;
        // What is passed as more lands right behind the opening brace, so it must end with a comma
        // unless it is empty.
        _shop.Plugins.Answer(
            StandInPlugins.Purchase,
            $$"""
            {{{more}}"status":true,"RESULT_CODE":-1,"RESPONSE_CODE":0,"request_id":"{{request.RequestId}}",
            "INAPP_PURCHASE_DATA":{{Json.Serialize(purchase)}},"INAPP_DATA_SIGNATURE":"{{Secret}}"}
            """
        );
    }

    /// <summary>Receipts, signatures and tokens are worth money.</summary>
    private void AssertNoSecrets()
    {
        Assert.DoesNotContain(_shop.Log.Messages, message => $"{message}".Contains(Secret));
        Assert.DoesNotContain(_shop.Tracked.Events, tracked =>
            tracked.Data.Values.Any(value => $"{value}".Contains(Secret))
        );
    }
}
