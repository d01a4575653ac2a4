/*
 * Sells through the Amazon Appstore by sending JSON to a native plugin, whose answers come back in
 * the On... overrides. Initialize binds the service and waits for OnInitialization or the timeout.
 * FetchStoreProducts cuts the ids into batches and matches answers to them by order alone, through
 * the queue _batches. Purchase and FinishPurchase register an entry before they call the plugin,
 * and return a task that ends with the answer. Read turns a purchase answer into a StoreAnswer and
 * looks into _completed, which OnPurchaseEnded fills, to recognise repeated receipts.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using static Brisko.Payments.IAP.Transaction;

namespace Brisko.Payments.IAP.Impl;

/// <summary>The Amazon Appstore. It tells of products in batches, and of some purchases twice.</summary>
internal sealed class AmazonStore : NativeStore
{
    /// <summary>
    /// A fetch of 250 ids is split into three calls, of 100, 100 and 50.
    /// </summary>
    private const int LongestBatch = 100;

    /// <summary>How the store says that the player has changed his mind.</summary>
    private static readonly int[] Cancellations = [0, 10000];

    private static readonly StoreProductKeySchema ProductKeys = new(
        "product_id",
        "title",
        "description",
        "price",
        "currency",
        "price_amount"
    );

    private readonly INativePlugin _billing;
    /// <summary>
    /// FetchBatches clears and refills _batches, so fetches run one at a time under this lock; two
    /// at once would throw away each other's waiting batches.
    /// </summary>
    private readonly TaskLock _fetches = new();
    /// <summary>
    /// Receipt ids of purchases that have ended. Nothing is removed, so a repeat is recognised for
    /// as long as this object lives.
    /// </summary>
    private readonly HashSet<string> _completed = [];
    private readonly Queue<TaskCompletionSource<Dictionary<string, object?>?>> _batches = [];
    private TaskCompletionSource<Result>? _initialization;
    private bool _isSandbox;

    public AmazonStore(StoreContext context)
        : base(context, "amazon")
    {
        _billing = context.Plugins.Create("AmazonBillingService", CallbackReceiver)
            ?? throw new NotSupportedException("The device has no Amazon Appstore.");
        _billing.Call("setCallback", CallbackIds);
    }

    protected override IReadOnlyDictionary<int, string> CodeTexts { get; } =
        new Dictionary<int, string>
        {
            [10000] = "Unexpected Exception occurred in the native plugin",
            [10001] = "Remote Exception occurred in the native plugin due to connection error",
            [10002] = "Json parse exception occurred in the native plugin",
            [10007] = "Amazon native product data response failed",
            [10008] = "Amazon native purchase response failed",
            [10009] = "Amazon native purchase updates response failed",
            [10014] = "Amazon native user data response failed",
        };

    public override async Task<Result> Initialize()
    {
        // Must exist before bindService is called, or an early answer would find nothing to
        // complete.
        _initialization = new TaskCompletionSource<Result>();
        _billing.Call("bindService");
        try
        {
            return await WithTimeout(
                _initialization.Task,
                Context.Settings.StoreInitTimeout,
                "Amazon Initialize timeout occurred, code=amazon_initialize_timeout."
            );
        }
        catch (OperationCanceledException)
        {
            return Result.Error("Amazon Initialize timeout occurred.");
        }
    }

    public override void PostInitialize() => _billing.Call("getPurchases", """{"reset":false}""");

    public override Task<FetchStoreProductsResult> FetchStoreProducts(IReadOnlyList<string> productIds) =>
        // An answer that is lost keeps nobody from asking again.
        _fetches.Lock(() =>
            WithTimeout(
                FetchBatches(productIds),
                Context.Settings.StoreFetchProductsTimeout,
                "Amazon FetchProducts timeout occurred, code=amazon_fetch_products_timeout."
            )
        );

    public override Task<Result> Purchase(PurchaseRequest purchaseRequest, AdditionalPurchaseParams prePurchaseParams)
    {
        // The plugin gets only the product id, and Read passes on no request id, so the product id
        // is what ties an answer to this purchase.
        var purchase = AddPurchase(purchaseRequest);
        var wish = new Dictionary<string, object?> { ["product_id"] = purchase.ProductId };
        _billing.Call("purchase", Json.Serialize(wish));
        return purchase.WhenEnded;
    }

    public override Task<Result> FinishPurchase(TransactionData transaction)
    {
        if (transaction.Purchase is not { } purchase)
            return Task.FromResult(Result.Error(null, "Unable to Finish Transaction. Preconditions were not met."));
        // The receipt id is the key: ReadPurchase stores it as the TransactionId, the plugin gets
        // it as receipt_id, and OnFinish ends this entry with it.
        var finish = AddFinish(purchase.TransactionId);
        var wish = new Dictionary<string, object?>
        {
            ["receipt_id"] = purchase.TransactionId,
            ["fulfillment_result"] = "FULFILLED",
        };
        _billing.Call("consume", Json.Serialize(wish));
        return finish;
    }

    public override void Dispose()
    {
        base.Dispose();
        _billing.Call("unbindService");
    }

    protected override void OnInitialization(Dictionary<string, object?>? answer)
    {
        // A null answer leaves Initialize waiting until a later answer or the timeout.
        if (answer == null)
            return;
        // Set before the task is completed, because the code that awaits Initialize may run on at
        // once inside TrySetResult.
        _isSandbox = CollectionsUtil.GetBool(answer, "sandbox_mode");
        _initialization?.TrySetResult(ReadResult(answer));
    }

    protected override void OnProducts(Dictionary<string, object?>? answer)
    {
        // A null answer uses up its batch too, and FetchBatches later reports it as an invalid
        // response.
        if (_batches.TryDequeue(out var batch))
            batch.SetResult(answer);
        else
            Log.Error("We got an unexpected batch in OnGetProductsCallback. Too many batches.");
    }

    protected override void OnFinish(Dictionary<string, object?>? answer)
    {
        if (answer != null)
            EndFinish(CollectionsUtil.GetString(answer, "receipt_id", ""), ReadResult(answer));
    }

    protected override void OnUserData(Dictionary<string, object?>? answer)
    {
        if (answer != null && CollectionsUtil.GetBool(answer, "status"))
            Log.Info("User data found with marketplace={0}", CollectionsUtil.GetString(answer, "marketplace"));
        else
            Log.Error("UserDataResponse from device has no user.");
    }

    protected override StoreAnswer Read(Dictionary<string, object?> answer)
    {
        var productId = CollectionsUtil.GetString(answer, "product_id");
        var receiptId = CollectionsUtil.GetString(answer, "receipt_id", "");
        // A receipt that is already completed gives no transaction, so a repeat isn't read as a
        // second purchase. Receipt r1 is Completed the first time, OnPurchaseEnded stores r1, and
        // a second answer with r1 only says GoesOn.
        if (CollectionsUtil.GetBool(answer, "status"))
            return _completed.Contains(receiptId)
                ? new StoreAnswer(null, ProductId: productId, GoesOn: true)
                : new StoreAnswer(ReadPurchase(answer, receiptId), ProductId: productId);
        // Code 10000 has an error text in CodeTexts too, but it is tested here first and so ends
        // as Cancelled, not as a failure.
        if (Cancellations.Contains(CollectionsUtil.GetInt(answer, "errorCode")))
            return new StoreAnswer(new TransactionData("", TransactionState.Cancelled), ProductId: productId);
        var message = $"OnPurchaseCallback exception occurred: {ReadResult(answer).ErrorInfo?.Message}";
        return new StoreAnswer(
            TransactionData.Failure("", PurchaseFailedEventArgs.ErrorType.PurchaseError, message),
            ProductId: productId
        );
    }

    protected override void OnPurchaseEnded(TransactionData? transaction)
    {
        // A null transaction, or one without a purchase such as a cancelled one, adds nothing.
        if (transaction?.Purchase is { } purchase)
            _completed.Add(purchase.TransactionId);
    }

    private TransactionData ReadPurchase(Dictionary<string, object?> answer, string receiptId) =>
        new(
            "",
            TransactionState.Completed,
            Purchase: new(
                receiptId,
                "",
                CollectionsUtil.GetString(answer, "purchase_date", ""),
                Amazon: new(CollectionsUtil.GetString(answer, "user_id", ""), _isSandbox)
            )
        );

    private async Task<FetchStoreProductsResult> FetchBatches(IReadOnlyList<string> productIds)
    {
        // Without this check nothing would be sent, and the result would be a success with no
        // products.
        if (productIds.Count == 0)
            return new FetchStoreProductsResult(FetchStoreProductsError.EmptyResponse);
        // Drops what an earlier fetch left behind when it timed out; otherwise the first answer of
        // this fetch would complete an old batch.
        _batches.Clear();
        var answers = new List<Task<Dictionary<string, object?>?>>();
        foreach (var ids in productIds.Chunk(LongestBatch))
        {
            var batch = new TaskCompletionSource<Dictionary<string, object?>?>();
            _batches.Enqueue(batch);
            answers.Add(batch.Task);
            _billing.Call("getItemSkus", Json.Serialize(ids));
        }
        var products = new List<StoreProduct>();
        // WhenAll keeps the order of the batches. One bad answer, or one with an empty list, fails
        // the whole fetch, even if other batches brought products.
        foreach (var answer in await Task.WhenAll(answers))
        {
            if (
                answer == null
                || !CollectionsUtil.GetBool(answer, "status")
                || CollectionsUtil.GetList<Dictionary<string, object?>>(answer, "products") is not { Count: > 0 } batch
            )
                return new FetchStoreProductsResult(
                    FetchStoreProductsError.InvalidResponse,
                    $"product response: {Json.Serialize(answer)}"
                );
            products.AddRange(batch.Select(product => StoreProduct.FromDictionary(product, ProductKeys)));
        }
        // Keeps one of several products that compare equal.
        return new FetchStoreProductsResult(products.Distinct());
    }

    private Result ReadResult(Dictionary<string, object?> answer) =>
        CollectionsUtil.GetBool(answer, "status")
            ? Result.Success()
            : Result.Error(
                null,
                DescribeCode(
                    CollectionsUtil.GetInt(answer, "errorCode"),
                    CollectionsUtil.GetString(answer, "errorMessage")
                )
            );
}
