/*
 * Sells through Google Play by calling a native plugin and reading its answers in the On...
 * overrides and in Read. Initialize and FetchStoreProducts each wait on a task source that the
 * matching callback completes, or until the time runs out. Purchases stand in a line:
 * SendNextPurchase sends the first if it hasn't been sent, and OnPurchaseEnded calls it again for
 * the next. Read wraps the raw answer in a GooglePlayAnswer, from which ToTransaction makes a
 * transaction. FinishPurchase consumes by purchase token, and RestorePurchases leads through
 * OnRestore to the service and the purchaser's event.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Util;
using static Brisko.Payments.IAP.Transaction;

namespace Brisko.Payments.IAP.Impl;

/// <summary>Google Play. It takes one purchase at a time, so the others wait here.</summary>
internal sealed class GooglePlayStore : NativeStore
{
    /// <summary>
    /// Used by OnRestore in place of the number of retries in the settings.
    /// </summary>
    private const int ReclaimRetries = 5;

    private static readonly StoreProductKeySchema ProductKeys = new(
        "productId",
        "title",
        "description",
        "price",
        "price_currency_code",
        "price_amount_micros"
    );

    private readonly INativePlugin _billing;
    private TaskCompletionSource<Result>? _initialization;
    private TaskCompletionSource<Dictionary<string, object?>?>? _products;

    public GooglePlayStore(StoreContext context)
        : base(context, "google_play") =>
        _billing = context.Plugins.Create("GooglePlayBillingBridge", CallbackReceiver, CallbackIds)
            ?? throw new NotSupportedException("The device has no Google Play.");

    protected override IReadOnlyDictionary<int, string> CodeTexts { get; } =
        new Dictionary<int, string>
        {
            [-2] = "Billing is not supported for this device",
            [3] = "Billing unavailable",
            [5] = "Developer error",
            [7] = "Item already owned",
            [10000] = "Unexpected Exception occurred in the native plugin",
            [10001] = "Remote Exception occurred in the native plugin due to connection error",
            [10002] = "Json parse exception occurred in the native plugin",
            [10004] = "Receipt signature validation failed. Please make sure the GooglePlayKey is valid",
            [10010] = "InAppBillingService is null",
            [10011] = "Google Billing service disconnected",
            [10012] = "Google Billing service reconnected",
            [10013] = "Google Billing service connected",
        };

    public override async Task<Result> Initialize()
    {
        _initialization = new TaskCompletionSource<Result>();
        _billing.Call("startServiceConnection");
        try
        {
            return await WithTimeout(
                _initialization.Task,
                Context.Settings.StoreInitTimeout,
                "GooglePlay Initialize timeout occurred, code=google_play_initialize_timeout."
            );
        }
        catch (OperationCanceledException)
        {
            // A cancelled wait becomes an error result here; FetchStoreProducts has no such catch
            // and lets the exception reach its caller.
            return Result.Error("GooglePlay Initialize timeout occurred.");
        }
    }

    public override void PostInitialize()
    {
        Context.Purchaser.GetSubscriptionIntroductoryPricingEligibility();
        _billing.Call("getPurchases");
    }

    public override async Task<FetchStoreProductsResult> FetchStoreProducts(IReadOnlyList<string> productIds)
    {
        if (productIds.Count == 0)
            return new FetchStoreProductsResult(FetchStoreProductsError.EmptyResponse);
        // Made before the plugin is called, so that an answer during the call isn't lost.
        _products = new TaskCompletionSource<Dictionary<string, object?>?>();
        _billing.Call("getProductDetailsAsync", Json.Serialize(productIds));
        var answer = await WithTimeout(
            _products.Task,
            Context.Settings.StoreFetchProductsTimeout,
            "GooglePlay FetchProducts timeout occurred, code=google_play_fetch_products_timeout."
        );
        if (answer == null)
            return new FetchStoreProductsResult(
                FetchStoreProductsError.CouldNotReachStore,
                "FetchProducts: category=fetch_products_bad_response"
            );
        // A missing list is an error, but an empty one is not: it gives a result without products.
        if (
            !CollectionsUtil.GetBool(answer, "status")
            || CollectionsUtil.GetList<Dictionary<string, object?>>(answer, "products") is not { } products
        )
            return new FetchStoreProductsResult(
                FetchStoreProductsError.InvalidResponse,
                $"FetchProducts: response={Json.Serialize(answer)} category=products_list_missing"
            );
        return new FetchStoreProductsResult(products.Select(ReadProduct));
    }

    public override Task<Result> Purchase(PurchaseRequest purchaseRequest, AdditionalPurchaseParams prePurchaseParams)
    {
        var purchase = AddPurchase(purchaseRequest);
        // With A and B bought in turn, A is sent at once. The call for B finds A first and already
        // sent, and does nothing; B goes out when A has ended and B stands first.
        SendNextPurchase();
        return purchase.WhenEnded;
    }

    public override Task<Result> FinishPurchase(TransactionData transaction)
    {
        if (transaction.Purchase?.PurchaseToken is not { } token)
            return Task.FromResult(Result.Error(null, "Unable to Finish Transaction. It isn't Google Play's."));
        // What is no longer sold must be finished all the same.
        var item = transaction.Request?.PurchasableItem
            ?? Context.Purchaser.PurchasableItemsByProductId.GetValueOrDefault(transaction.ProductId);
        // A durable item is kept, not consumed, so there is nothing to ask of the store. The item
        // may be null here, when neither the request nor the catalogue knows it; it is then
        // consumed as "inapp".
        if (item?.Type == "durable")
            return Task.FromResult(Result.Success());
        // The token is the key: OnFinish gets it back in the answer and ends this entry with it.
        var finish = AddFinish(token);
        _billing.Call(
            "consumeAsync",
            Json.Serialize(
                new Dictionary<string, object?>
                {
                    ["token"] = token,
                    ["itemType"] = ItemType(item?.Subscription == true),
                }
            )
        );
        return finish;
    }

    public override void RestorePurchases() => _billing.Call("reclaim");

    public override void Dispose()
    {
        base.Dispose();
        _billing.Call("destroy");
    }

    protected override void OnInitialization(Dictionary<string, object?>? answer)
    {
        // A null answer is passed over, so Initialize goes on waiting for another answer or the
        // timeout.
        if (answer == null)
            return;
        var error = DescribeCode(
            CollectionsUtil.GetInt(answer, "errorCode"),
            CollectionsUtil.GetString(answer, "errorMessage")
        );
        _initialization?.TrySetResult(
            CollectionsUtil.GetBool(answer, "status") ? Result.Success() : Result.Error(null, error)
        );
    }

    protected override void OnProducts(Dictionary<string, object?>? answer) => _products?.TrySetResult(answer);

    protected override void OnFinish(Dictionary<string, object?>? answer)
    {
        if (answer == null)
            return;
        EndFinish(
            CollectionsUtil.GetString(answer, "token", ""),
            CollectionsUtil.GetBool(answer, "status")
                ? Result.Success()
                : Result.Error(null, $"ErrorCode = {CollectionsUtil.GetString(answer, "errorCode")}")
        );
    }

    protected override async void OnRestore(Dictionary<string, object?>? answer)
    {
        // A failed answer still raises the event, so whoever listens for the restore hears of it.
        if (answer == null || !CollectionsUtil.GetBool(answer, "status"))
        {
            Context.Purchaser.OnPurchaseRestoredEvent(false, null);
            return;
        }
        // The map has the signature as key and the receipt as value: an entry "sig": "data"
        // becomes receipt_data "data" and receipt_signature "sig".
        var receipts = CollectionsUtil
            .GetDictionaryOrDefault(answer, "receipts")
            .Select(receipt => new Dictionary<string, object?>
            {
                ["receipt_data"] = receipt.Value,
                ["receipt_signature"] = receipt.Key,
            })
            .ToList();
        // Having no receipts is a success with a null list, and the service isn't asked.
        if (receipts.Count == 0)
        {
            Context.Purchaser.OnPurchaseRestoredEvent(true, null);
            return;
        }
        // The with expression makes a copy, so the retries in the settings stay as they are for
        // other users.
        var retries = Context.Settings.TransactionRetries with { Retries = ReclaimRetries };
        var restored = await retries
            .Apply(() => Context.Service.Reclaim(null, receipts), Log, Context.Settings.ThreadDispatcher)
            .RunTask();
        Context.Purchaser.OnPurchaseRestoredEvent(
            restored.IsSuccessful,
            restored.IsSuccessful ? restored.RestoredPurchases : null
        );
    }

    protected override void OnNativeLog(Dictionary<string, object?>? answer)
    {
        base.OnNativeLog(answer);
        // Only changes of the connection are tracked. Codes 10011 and -1 both count as
        // disconnected; 0, used for a null answer, and other codes give null and are left out.
        var state = (answer == null ? 0 : CollectionsUtil.GetInt(answer, "logCode")) switch
        {
            10011 or -1 => "disconnected",
            10012 => "Reconnected",
            10013 => "Connected",
            _ => null,
        };
        if (state != null)
            Context.TrackService.LogStep(
                "native_plugin_android",
                "state_change",
                state,
                milestone: Context.Purchaser.SessionId
            );
    }

    protected override StoreAnswer Read(Dictionary<string, object?> answer)
    {
        // The request id is taken from the answer if it has one. If there is only a product id,
        // the request id stays null; if there is neither, that of the first purchase in line is
        // used.
        var told = new GooglePlayAnswer(answer);
        // An answer without a name can only mean what the store was asked last.
        var requestId = told.RequestId ?? (told.ProductId == null ? FirstPurchase?.RequestId : null);
        // With no_transaction set, ToTransaction isn't run at all, nor the query for owned items
        // that it may send.
        return new StoreAnswer(
            told.DoNotCreateTransaction ? null : ToTransaction(told),
            $"{told.ResultCode}",
            told.ProductId,
            requestId
        );
    }

    /// <summary>
    /// Runs whatever the outcome, a null transaction included; if it were skipped after a failure,
    /// the purchases behind would wait until someone buys again.
    /// </summary>
    protected override void OnPurchaseEnded(TransactionData? transaction) => SendNextPurchase();

    private void SendNextPurchase()
    {
        // Returns both for an empty line and for a first purchase that has been sent already.
        if (FirstPurchase is not { IsSent: false } purchase)
            return;
        // Set before the call, so that nothing that happens during the call can send the same
        // purchase twice.
        purchase.IsSent = true;
        var wish = new Dictionary<string, object?>
        {
            ["product_id"] = purchase.ProductId,
            ["request_id"] = purchase.RequestId,
        };
        _billing.Call("purchase", Json.Serialize(wish), ItemType(purchase.IsSubscription), "");
    }

    private TransactionData ToTransaction(GooglePlayAnswer told)
    {
        var state = told.State;
        if (state is TransactionState.Completed or TransactionState.PendingApproval)
            return new TransactionData("", state, Purchase: told.ReadPurchase());
        if (state == TransactionState.Cancelled)
            return new TransactionData("", state);
        if (told.IsGooglePlayTooOld)
            return TransactionData.Failure(
                "",
                PurchaseFailedEventArgs.ErrorType.GooglePlayVersionTooOld,
                $"GooglePlay version too low. ResponseCode={told.ResponseCode}."
            );
        if (told.IsUnavailable)
            return Failure(DescribeFailure(told), PurchaseFailedEventArgs.ErrorType.ItemUnavailable);
        if (!told.IsAlreadyOwned)
            return Failure(DescribeFailure(told));
        // The item may have been paid for, and nobody has heard of it.
        _billing.Call("getPurchases");
        // This request fails all the same; getPurchases asks about the owned item separately.
        return Failure("Item already owned");

        static TransactionData Failure(
            string message,
            PurchaseFailedEventArgs.ErrorType error = PurchaseFailedEventArgs.ErrorType.PurchaseError
        ) => TransactionData.Failure("", error, message);
    }

    /// <summary>
    /// A result code other than -1 and 0 is reported as such. With 0 and no response code, which
    /// reads as -1, the plugin's own error code is described. With 0 and 4 and no message, the text
    /// is "GooglePlay reported an error. ResponseCode=4."
    /// </summary>
    private string DescribeFailure(GooglePlayAnswer told) =>
        told.ResultCode is not (-1 or 0) ? $"Purchase failed due to invalid result code. ResultCode={told.ResultCode}"
        : told.ResponseCode < 2 ? $"NativeError={DescribeCode(told.ErrorCode, told.ErrorMessage)}"
        : $"{told.ErrorMessage ?? "GooglePlay reported an error."} ResponseCode={told.ResponseCode}.";

    private static string ItemType(bool isSubscription) => isSubscription ? "subs" : "inapp";

    private static StoreProduct ReadProduct(Dictionary<string, object?> map)
    {
        var product = StoreProduct.FromDictionary(map, ProductKeys);
        // The price comes in millionths: 5,000,000 becomes 5.
        return product with { PriceAmount = product.PriceAmount / 1_000_000 };
    }
}
