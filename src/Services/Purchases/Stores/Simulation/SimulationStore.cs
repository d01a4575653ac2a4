/*
 * Plays a store without a device plug-in: product data comes from context.Service, and a
 * controller from the settings chooses how purchases end. Purchase and PostInitialize both go
 * through DoTransaction, which awaits the choice, has ToTransaction turn it into a transaction and
 * saves that through TransactionFactory. The Result is a success even for a failed or cancelled
 * purchase, so the outcome must be read from what the factory was given.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using static Brisko.Payments.IAP.Transaction;

namespace Brisko.Payments.IAP.Impl;

/// <summary>A store in which somebody chooses how each purchase ends. All else happens as it does with a real one.</summary>
internal sealed class SimulationStore(StoreContext context) : StoreBase(context.NewTransactionFactory())
{
    private static readonly StoreProductKeySchema ProductKeys = new(
        "product_id",
        "name",
        "description",
        "display_price",
        "currency",
        "price_amount"
    );

    private readonly ISimulatorStoreController _controller = context.Settings.SimulatorStoreController;

    public override Task<Result> Initialize() => Task.FromResult(Result.Success());

    public override void PostInitialize()
    {
        // The first item of the catalogue plays the purchase left over; with an empty catalogue
        // the controller isn't asked.
        if (context.Purchaser.PurchasableItems.FirstOrDefault() is not { } item)
            return;
        var request = new PurchaseRequest(item);
        // The task is discarded, so PostInitialize returns while the choice may still be open.
        _ = DoTransaction(_controller.OnUnconsumed(request), request);
    }

    public override async Task<FetchStoreProductsResult> FetchStoreProducts(IReadOnlyList<string> productIds)
    {
        // An unsuccessful answer and one without a "products" list both end as InvalidResponse.
        var answer = await context.Service.FetchProducts(productIds);
        return
            answer.IsSuccessful
            && CollectionsUtil.GetList<Dictionary<string, object?>>(answer.Response, "products") is { } products
            ? new FetchStoreProductsResult(products.Select(map => StoreProduct.FromDictionary(map, ProductKeys)))
            : new FetchStoreProductsResult(FetchStoreProductsError.InvalidResponse);
    }

    public override Task<Result> Purchase(
        PurchaseRequest purchaseRequest,
        AdditionalPurchaseParams prePurchaseParams
    ) => DoTransaction(_controller.OnPurchase(purchaseRequest, prePurchaseParams), purchaseRequest);

    public override Task<Result> FinishPurchase(TransactionData transaction) => Task.FromResult(Result.Success());

    public override void Dispose() { }

    private async Task<Result> DoTransaction(Task<SimulatorPurchaseConfig> choice, PurchaseRequest request)
    {
        SimulatorPurchaseConfig config;
        try
        {
            config = await choice;
        }
        catch (OperationCanceledException)
        {
            // A cancelled choice counts as a cancelled purchase, not a failed one.
            // TaskCanceledException derives from this type and is caught here too.
            config = new SimulatorPurchaseConfig(SimulatorPurchaseStatus.Cancelled);
        }
        catch (Exception e)
        {
            Log<SimulationStore>.Warn(e, "Nobody could choose how the purchase ends; it fails.");
            config = new SimulatorPurchaseConfig(SimulatorPurchaseStatus.Failed);
        }
        // Null, as for Unknown, means that nothing is saved and no outcome is reported.
        // DropMetadata saves the transaction without its request, which lets the handling of
        // unmatched purchases be tried.
        if (ToTransaction(config, request.ProductId) is { } transaction)
            TransactionFactory.Save(
                transaction,
                config.DropMetadata ? null : new PassthroughData(request),
                transaction.State == TransactionState.Warning ? "Simulated Warning" : ""
            );
        return Result.Success();
    }

    private static TransactionData? ToTransaction(SimulatorPurchaseConfig config, string productId)
    {
        // Adding a null DelayDuration to this time gives a null DelayedUntil, so an undelayed
        // purchase carries no such time.
        var now = TimeUtil.CurrentDateTime();
        var purchase = new TransactionData.PurchaseData(
            $"{Guid.NewGuid()}",
            "",
            InAppPurchaseService.FormatDateTime(now),
            DelayedUntil: now + config.DelayDuration
        );
        // Decides before Status is looked at: Failed with a delay of ten seconds still gives
        // Completed, with DelayedUntil ten seconds from now.
        if (config.DelayDuration != null)
            return new TransactionData(productId, TransactionState.Completed, Purchase: purchase);
        // Cancelled and Failed carry no purchase data, so the transaction id made above goes
        // unused for them.
        return config.Status switch
        {
            SimulatorPurchaseStatus.Success => new(productId, TransactionState.Completed, Purchase: purchase),
            SimulatorPurchaseStatus.PurchaseWarning => new(productId, TransactionState.Warning, Purchase: purchase),
            SimulatorPurchaseStatus.PurchasePendingApproval => new(
                productId,
                TransactionState.PendingApproval,
                Purchase: purchase
            ),
            SimulatorPurchaseStatus.Cancelled => new(productId, TransactionState.Cancelled),
            SimulatorPurchaseStatus.Failed => TransactionData.Failure(
                productId,
                PurchaseFailedEventArgs.ErrorType.PurchaseError,
                "Simulated Failure"
            ),
            _ => null,
        };
    }
}
