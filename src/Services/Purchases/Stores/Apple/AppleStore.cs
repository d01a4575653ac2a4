/*
 * Sells through the App Store by way of an IAppleStoreAdapter, whose answers come back in the
 * On... overrides and in Read. A product fetch waits on _products, while Initialize and
 * FinishPurchase report success as soon as the adapter has been called. A restore starts with
 * RefreshReceipt, comes back in OnRestore, has its receipt reclaimed by the service and may end in
 * an event of the purchaser. IsPurchaseInflight and PruneNonInflightPassthroughData both ask the
 * adapter which products are under way, and have to allow for it not knowing.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Util;
using static Brisko.Payments.IAP.Transaction;

namespace Brisko.Payments.IAP.Impl;

/// <summary>The App Store. It knows which purchases are under way, and takes several at once.</summary>
/// <param name="name">Tells phones from other computers in the log.</param>
internal sealed class AppleStore(StoreContext context, string name) : NativeStore(context, name)
{
    private const int PaymentCancelled = 2;

    private static readonly StoreProductKeySchema ProductKeys = new(
        "product_identifier",
        "localized_name",
        "localized_desc",
        "price",
        "currency",
        "price_amount"
    );

    private readonly IAppleStoreAdapter _adapter = context.Settings.AppleStoreAdapter;
    /// <summary>
    /// Replaced by each fetch, and null before the first, when OnProducts drops what it gets.
    /// </summary>
    private TaskCompletionSource<Dictionary<string, object?>?>? _products;

    public override bool CanAccessInflightPurchases => true;

    public override Task<Result> Initialize()
    {
        _adapter.Initialize(CallbackReceiver, CallbackIds);
        return Task.FromResult(Result.Success());
    }

    public override void PostInitialize()
    {
        _adapter.PostInitialize();
        Context.Purchaser.GetSubscriptionIntroductoryPricingEligibility();
    }

    public override async Task<FetchStoreProductsResult> FetchStoreProducts(IReadOnlyList<string> productIds)
    {
        _products = new TaskCompletionSource<Dictionary<string, object?>?>();
        _adapter.GetProducts(string.Join(',', productIds));
        var answer = await WithTimeout(
            _products.Task,
            Context.Settings.StoreFetchProductsTimeout,
            "iOS FetchProducts timeout occurred. code=ios_fetch_products_timeout"
        );
        // Null and a false status are told apart: the first counts as a store out of reach, the
        // second as a bad answer, which is written into the error.
        if (answer == null)
            return new FetchStoreProductsResult(FetchStoreProductsError.CouldNotReachStore, "error response: ");
        if (!CollectionsUtil.GetBool(answer, "status"))
            return new FetchStoreProductsResult(
                FetchStoreProductsError.InvalidResponse,
                $"invalid response from itune (no response or status = false): {Json.Serialize(answer)}"
            );
        return new FetchStoreProductsResult(
            CollectionsUtil
                .GetListOrDefault<Dictionary<string, object?>>(answer, "products")
                .Select(product => StoreProduct.FromDictionary(product, ProductKeys))
        );
    }

    public override Task<Result> Purchase(PurchaseRequest purchaseRequest, AdditionalPurchaseParams prePurchaseParams)
    {
        // Registered first, so that a quick answer finds it. The adapter gets the request id too,
        // but Read reports only the product id, which is what ties the answer to the purchase.
        var purchase = AddPurchase(purchaseRequest);
        _adapter.Purchase(purchase.ProductId, purchase.RequestId);
        return purchase.WhenEnded;
    }

    public override Task<Result> FinishPurchase(TransactionData transaction)
    {
        if (transaction.Purchase is not { } purchase)
            return Task.FromResult(
                Result.Error(null, "Unable to Finish Transaction. TransactionId was not available.")
            );
        // The caller learns only that the request was sent. If the store refuses later, OnFinish
        // logs and tracks it.
        _adapter.FinishPurchase(purchase.TransactionId);
        return Task.FromResult(Result.Success());
    }

    public override void RestorePurchases() => _adapter.RefreshReceipt(true);

    /// <summary>
    /// Null, for a store that gives no usable answer, isn't equal to true, so false can also mean
    /// unknown.
    /// </summary>
    public override bool IsPurchaseInflight(string productId) => GetInflightPurchases()?.Contains(productId) == true;

    public override void PruneNonInflightPassthroughData()
    {
        // An empty list may also mean that the store doesn't know yet.
        if (GetInflightPurchases() is not { Count: > 0 } inflight)
            return;
        // Picks requests that have no transaction and whose product isn't under way. With A under
        // way, B with a transaction and C with neither, only C goes. ToList is needed because the
        // result is read again after Remove; a lazy query would search what is left by then, and
        // nothing would be logged.
        var old = Context
            .Requests.All.Where(data => !Context.Requests.HasTransaction(data) && !inflight.Contains(data.ProductId))
            .ToList();
        Context.Requests.Remove(old.Select(data => data.PurchaseRequestId));
        foreach (var data in old)
            Context.TrackService.LogStep(
                "synchronize_purchase_requests",
                "delete",
                GetSanitizedProductId(data.ProductId),
                milestone: data.PurchaseRequestId
            );
    }

    public override void Dispose()
    {
        _adapter.UnregisterCallbacks();
        base.Dispose();
    }

    protected override void OnProducts(Dictionary<string, object?>? answer) => _products?.TrySetResult(answer);

    protected override void OnFinish(Dictionary<string, object?>? answer)
    {
        if (answer == null || CollectionsUtil.GetBool(answer, "status"))
            return;
        // Takes the first of the three that has text, so the message stands in when no code was
        // given.
        var code = FirstText(answer, "errorCode", "error_code", "error_message");
        var domain = CollectionsUtil.GetString(answer, "error_domain", "");
        var message = CollectionsUtil.GetString(answer, "errorMessage", "");
        Log.Error("Finish purchase failed with ErrorCode={0} ErrorDomain={1} Message={2}", code, domain, message);
        Context.TrackService.LogStep("finishPurchase", "failed", domain, code, message);
    }

    /// <summary>
    /// Reclaims the receipt whoever asked for the refresh, but raises the event only if the answer
    /// is marked as the player's wish, which is what RestorePurchases asks for with true.
    /// </summary>
    protected override async void OnRestore(Dictionary<string, object?>? answer)
    {
        if (answer == null)
            return;
        // This failure stands unless the answer has a true status and a receipt that isn't empty;
        // only then is the service asked, with retries, and its result put in place.
        var restored = new RestorePurchasesResult(new ErrorInfo(null, "There is no receipt."));
        if (
            CollectionsUtil.GetBool(answer, "status")
            && CollectionsUtil.GetString(answer, "transaction_receipt") is { Length: > 0 } receipt
        )
            restored = await Context
                .Settings.TransactionRetries.Apply(
                    () => Context.Service.Reclaim(receipt, null),
                    Log,
                    Context.Settings.ThreadDispatcher
                )
                .RunTask();
        // The store refreshes receipts on its own account too.
        if (CollectionsUtil.GetBool(answer, "isUserInitiatedRefreshReceipt"))
            Context.Purchaser.OnPurchaseRestoredEvent(
                restored.IsSuccessful,
                restored.IsSuccessful ? restored.RestoredPurchases : null
            );
    }

    protected override StoreAnswer Read(Dictionary<string, object?> answer)
    {
        // A number without a name in the enum can still be cast, and lands in the last case as
        // Unknown. Restored is read like Purchased, and Deferred keeps its purchase data while it
        // waits for approval.
        var state = (SKPaymentTransactionState)CollectionsUtil.GetInt(answer, "transaction_state");
        var transaction = state switch
        {
            SKPaymentTransactionState.Purchasing => null,
            SKPaymentTransactionState.Purchased or SKPaymentTransactionState.Restored => new TransactionData(
                "",
                TransactionState.Completed,
                Purchase: ReadPurchase(answer)
            ),
            SKPaymentTransactionState.Deferred => new TransactionData(
                "",
                TransactionState.PendingApproval,
                Purchase: ReadPurchase(answer)
            ),
            SKPaymentTransactionState.Failed => ReadFailure(answer),
            _ => new TransactionData("", TransactionState.Unknown),
        };
        // GoesOn is true just for Purchasing, the one state without a transaction, because a later
        // state is still to come. State 1 is described as "1 - Purchased", an unnamed 9 as "9 -
        // 9".
        return new StoreAnswer(
            transaction,
            $"{(int)state} - {state}",
            CollectionsUtil.GetString(answer, "product_identifier"),
            GoesOn: transaction == null
        );
    }

    private static TransactionData.PurchaseData ReadPurchase(Dictionary<string, object?> answer) =>
        new(
            CollectionsUtil.GetString(answer, "transaction_identifier", ""),
            CollectionsUtil.GetString(answer, "transaction_receipt", ""),
            CollectionsUtil.GetString(answer, "transaction_date", "")
        );

    private static TransactionData ReadFailure(Dictionary<string, object?> answer)
    {
        var code = CollectionsUtil.GetInt(answer, "error_code");
        var domain = CollectionsUtil.GetString(answer, "error_domain");
        // The code means a cancellation only in this domain. Code 2 from a domain X is a failure,
        // described as "SKError=2, Domain=X, Message=unknown" when no message came.
        if (code == PaymentCancelled && domain == "SKErrorDomain")
            return new TransactionData("", TransactionState.Cancelled);
        var message = CollectionsUtil.GetString(answer, "error_message", "unknown");
        return TransactionData.Failure(
            "",
            PurchaseFailedEventArgs.ErrorType.PurchaseError,
            $"SKError={code}, Domain={domain}, Message={message}"
        );
    }

    /// <returns>Null when nobody knows.</returns>
    private List<string>? GetInflightPurchases()
    {
        // An answer with a false status, or one that is no JSON object, gives null, while an empty
        // list is an answer in its own right. Don't read null as proof that nothing is under way.
        if (
            Json.Deserialize(_adapter.GetInflightPurchases()) is Dictionary<string, object?> answer
            && CollectionsUtil.GetBool(answer, "status")
        )
            return CollectionsUtil.GetListOrDefault<string>(answer, "product_identifiers");
        Log.Warn("The store doesn't say which purchases are under way.");
        return null;
    }

    private static string FirstText(Dictionary<string, object?> answer, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            if (CollectionsUtil.GetString(answer, key) is { Length: > 0 } text)
                return text;
        return "";
    }
}
