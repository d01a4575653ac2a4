/*
 * Runs the purchaser against the App Store, Amazon and the simulated store. A test chooses the
 * store through StoreSettings, starts the shop, asks for a purchase and then plays the store's
 * answer through the plugins, or through a Controller at the simulated store. What the app was
 * told is read from the shop's list of heard events. Settings and catalogue have to be in place
 * before the start, since the purchaser is built from them there.
 */
using Brisko.Payments.IAP;
using Brisko.Payments.IAP.Impl;

namespace Lexaloo.Tests.Services.Purchases;

public sealed class OtherStoresTest : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each case, so no case hears the events of
    /// another.
    /// </summary>
    private readonly Shop _shop = new();

    /// <summary>
    /// Error code 2 counts as a cancellation only together with SKErrorDomain; the same code from
    /// another domain is a failure. States 1 and 3 both complete the purchase, and state 0 tells
    /// the app nothing.
    /// </summary>
    [Theory]
    [InlineData("""{"transaction_state":1,"transaction_identifier":"1"}""", "Completed 1")]
    [InlineData("""{"transaction_state":3,"transaction_identifier":"1"}""", "Completed 1")]
    [InlineData("""{"transaction_state":4,"transaction_identifier":"1"}""", "PendingApproval 1")]
    [InlineData("""{"transaction_state":2,"error_code":2,"error_domain":"SKErrorDomain"}""", "Cancelled ")]
    [InlineData("""{"transaction_state":2,"error_code":2,"error_domain":"other"}""", "Failed PurchaseError")]
    [InlineData("""{"transaction_state":0}""", null)]
    public void The_App_Store_tells_of_each_state(string answer, string? heard)
    {
        var adapter = new Adapter();
        _shop.Settings = new StoreSettings(Store.Apple) { AppleStoreAdapter = adapter };
        _shop.Start();
        var request = new PurchaseRequest(Shop.Pack);
        var step = _shop.Purchaser.Purchase(request);
        Assert.Equal([$"{Shop.Pack} {request.RequestId}"], adapter.Purchases);
        // Puts the product id right behind the opening brace, so {"transaction_state":1,…} becomes
        // {"product_identifier":"com.brisko.coin.550","transaction_state":1,…}. The rows can then
        // leave it out.
        _shop.Plugins.Answer(StandInPlugins.Purchase, answer.Insert(1, $"\"product_identifier\":\"{Shop.Pack}\","));
        // The row "Cancelled " ends in a space because a cancellation is heard with an empty
        // detail, which leaves two spaces before the request id.
        Assert.Equal(heard == null ? null : $"{heard} {request.RequestId}", _shop.Heard.FirstOrDefault());
        // The task ends with whatever outcome is told, waiting for approval included. After state
        // 0 it stays open.
        Assert.Equal(heard != null, step.IsCompleted);
    }

    [Fact]
    public void The_App_Store_knows_what_is_under_way()
    {
        // The adapter reports the pack as under way before this purchaser has asked for anything,
        // so the refusal has to come from the store's list and not from the purchaser's own
        // memory.
        var adapter = new Adapter { Inflight = [Shop.Pack] };
        _shop.Settings = new StoreSettings(Store.Apple) { AppleStoreAdapter = adapter };
        _shop.Start();
        _ = _shop.Purchaser.Purchase(new PurchaseRequest(Shop.Pack));
        Assert.StartsWith("Failed PurchaseAlreadyInProgress", Assert.Single(_shop.Heard));
        _ = _shop.Purchaser.Purchase(new PurchaseRequest("b"));
        // Two purchases were asked for and one reached the adapter: the pack was refused
        // beforehand, while "b" is not in the list and goes through.
        Assert.Single(adapter.Purchases);
        _shop.Purchaser.RestorePurchases();
        _shop.Plugins.Answer(
            StandInPlugins.Restore,
            """{"status":true,"isUserInitiatedRefreshReceipt":true,"transaction_receipt":"r"}"""
        );
        // The 0 shows that a list of restored products came and was empty; a missing list would
        // leave nothing after "True".
        Assert.Equal("Restored True 0", _shop.Heard[^1]);
    }

    [Fact]
    public async Task Amazon_tells_of_products_in_batches_and_of_purchases_twice()
    {
        // The shared key must be the one the catalogue below is written with, or its digest does
        // not match and no products are read.
        _shop.Settings = new StoreSettings(Store.Amazon) { ClientSharedKey = "key" };
        _shop.Catalog = CatalogText.Write(
            Enumerable.Range(0, 150).Select(i => Shop.Product($"p{i}")),
            "key",
            DateTime.UnixEpoch
        );
        _shop.Start();
        // 150 ids go out as one call with 100 and one with 50, each a single text with commas
        // between the ids.
        Assert.Equal([100, 50], _shop.Plugins.CallsOf("getItemSkus").Select(ids => ids.Split(',').Length));
        // The first and the last product are answered, so the price checked next belongs to an id
        // from the far end of the list.
        foreach (var id in (string[])["p0", "p149"])
            _shop.Plugins.Answer(
                StandInPlugins.Products,
                $$"""{"status":true,"products":[{"product_id":"{{id}}","title":"t","description":"d","price":"9 €"}]}"""
            );
        Assert.Equal("9 €", _shop.Purchaser.PurchasableItemsByProductId["p149"].DisplayPrice);

        var request = new PurchaseRequest("p0");
        _ = _shop.Purchaser.Purchase(request);
        // The same receipt arrives twice, and the app must hear of it once, or it could hand out
        // the goods twice.
        for (var i = 0; i < 2; i++)
            _shop.Plugins.Answer(StandInPlugins.Purchase, """{"status":true,"product_id":"p0","receipt_id":"a"}""");
        Assert.Equal([$"Completed a {request.RequestId}"], _shop.Heard);
        _ = _shop.Purchaser.Purchase(new PurchaseRequest("p1"));
        _shop.Plugins.Answer(StandInPlugins.Purchase, """{"status":false,"errorCode":10000}""");
        Assert.StartsWith("Cancelled", _shop.Heard[^1]);
        // The task is kept and awaited only after the answer, because the answer is given by this
        // same method; awaiting it at once could wait for ever.
        var finish = _shop.Purchaser.FinishTransaction("a");
        _shop.Plugins.Answer(StandInPlugins.Finish, """{"status":true,"receipt_id":"a"}""");
        Assert.True((await finish).IsSuccessful);
    }

    [Fact]
    public void An_answer_that_Amazon_loses_keeps_nobody_from_asking_again()
    {
        _shop.Settings = new StoreSettings(Store.Amazon) { ClientSharedKey = "key" };
        _shop.Catalog = CatalogText.Write([Shop.Product("p0")], "key", DateTime.UnixEpoch);
        _shop.Start();
        Assert.Single(_shop.Plugins.CallsOf("getItemSkus"));
        // Sixty steps of ten seconds make ten minutes in which no answer to the first query comes.
        // A second query shows that the lost answer does not block later ones.
        for (var i = 0; i < 60; i++)
            _shop.Time.Advance(TimeSpan.FromSeconds(10));
        Assert.True(_shop.Plugins.CallsOf("getItemSkus").Count() > 1);
    }

    /// <summary>
    /// A failure with a delay is heard as "Completed", and at once, although the clock is never
    /// moved on. Unknown ends the purchase without an event.
    /// </summary>
    [Theory]
    [InlineData(SimulatorPurchaseStatus.Success, null, "Completed")]
    [InlineData(SimulatorPurchaseStatus.Failed, null, "Failed PurchaseError")]
    [InlineData(SimulatorPurchaseStatus.Failed, 10, "Completed")]
    [InlineData(SimulatorPurchaseStatus.Cancelled, null, "Cancelled")]
    [InlineData(SimulatorPurchaseStatus.PurchaseWarning, null, "Warning Simulated Warning")]
    [InlineData(SimulatorPurchaseStatus.PurchasePendingApproval, null, "PendingApproval")]
    [InlineData(SimulatorPurchaseStatus.Unknown, null, "")]
    public void At_the_simulated_store_somebody_chooses(SimulatorPurchaseStatus status, int? delay, string heard)
    {
        var config = new SimulatorPurchaseConfig(
            status,
            DelayDuration: delay == null ? null : TimeSpan.FromMinutes(delay.Value)
        );
        _shop.Settings = new StoreSettings(Store.Simulator) { SimulatorStoreController = new Controller(config) };
        _shop.Start();
        Assert.True(_shop.Purchaser.Purchase(new PurchaseRequest(Shop.Pack)).IsCompleted);
        Assert.StartsWith(heard, _shop.Heard.FirstOrDefault(""));
        // Every text starts with "", so the line above proves nothing for Unknown; this one makes
        // sure that the list is empty just then.
        Assert.Equal(heard == "", _shop.Heard.Count == 0);
    }

    [Fact]
    public void A_device_without_a_store_simulates_one()
    {
        // The settings stay the default ones and no answer is played, so the completion can only
        // come from the simulated store.
        _shop.Plugins.IsMissing = true;
        _shop.Start();
        _ = _shop.Purchaser.Purchase(new PurchaseRequest(Shop.Pack));
        Assert.StartsWith("Completed", Assert.Single(_shop.Heard));
    }

    public void Dispose() => _shop.Dispose();

    /// <summary>
    /// Has to be a record derived from the settings: the shop copies them using "with", which keeps
    /// the runtime type, so the chosen store survives the copy.
    /// </summary>
    private sealed record StoreSettings(Store Chosen) : InAppPurchaseSettings
    {
        public override Store Store => Chosen;
    }

    /// <summary>
    /// Its answers are finished tasks, which lets a simulated purchase end within the call to
    /// Purchase.
    /// </summary>
    private sealed class Controller(SimulatorPurchaseConfig config) : ISimulatorStoreController
    {
        public Task<SimulatorPurchaseConfig> OnPurchase(
            PurchaseRequest request,
            AdditionalPurchaseParams prePurchaseParams
        ) => Task.FromResult(config);

        public Task<SimulatorPurchaseConfig> OnUnconsumed(PurchaseRequest request) =>
            Task.FromResult(new SimulatorPurchaseConfig(SimulatorPurchaseStatus.Unknown));
    }

    /// <summary>
    /// Notes purchases and reports those under way. The other calls do nothing, since the App
    /// Store's answers are played through the shop's plugins.
    /// </summary>
    private sealed class Adapter : IAppleStoreAdapter
    {
        public string[] Inflight { get; init; } = [];

        public List<string> Purchases { get; } = [];

        public void Initialize(string callbackReceiver, string callbackIds) { }

        public void PostInitialize() { }

        public void GetProducts(string productIds) { }

        public void Purchase(string productId, string requestId) => Purchases.Add($"{productId} {requestId}");

        public void RefreshReceipt(bool isUserInitiated) { }

        public void FinishPurchase(string transactionId) { }

        /// <summary>
        /// With one id under way this gives
        /// {"status":true,"product_identifiers":["com.brisko.coin.550"]}, and with none an empty
        /// list.
        /// </summary>
        public string GetInflightPurchases() =>
            $$"""{"status":true,"product_identifiers":[{{string.Join(',', Inflight.Select(id => $"\"{id}\""))}}]}""";

        public void UnregisterCallbacks() { }
    }
}
