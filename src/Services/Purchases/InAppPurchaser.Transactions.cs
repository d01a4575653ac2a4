using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

// What becomes of purchases, and who hears of it.
public sealed partial class InAppPurchaser
{
    /// <summary>Paid and confirmed, but not finished: told again and again.</summary>
    private readonly OrderedDictionary<string, (TransactionData Transaction, PassthroughData? Request)> _completed = [];

    public override event EventHandler<PurchaseCompleteEventArgs>? PurchaseCompleted;

    public override event EventHandler<PurchaseFailedEventArgs>? PurchaseFailed;

    public override event EventHandler<PurchaseCanceledEventArgs>? PurchaseCancelled;

    public override event EventHandler<PurchasePendingEventArgs>? PurchasePending;

    public override event EventHandler<PurchasePendingApprovalEventArgs>? PurchasePendingApprovalOccurred;

    public override event EventHandler<PurchaseWarningEventArgs>? PurchaseWarningOccurred;

    public override event EventHandler<PurchaseRestoredEventArgs>? PurchaseRestored;

    public void OnPurchaseCompletedEvent(TransactionData transaction, PassthroughData? passthroughData)
    {
        var id = transaction.Purchase!.TransactionId;
        _completed[id] = (transaction, passthroughData);
        _settings
            .CompleteTransactionRetries.Apply(
                () => Task.FromResult(CompleteTransactions()),
                Log,
                _settings.ThreadDispatcher
            )
            .RunTask()
            .LogIfAnyErrors(Log, "Complete transaction");
        LogOutcome("complete_queued", transaction, passthroughData, _sessionId, id);
    }

    public void OnPurchaseFailedEvent(TransactionData transaction, PassthroughData? passthroughData)
    {
        var failed = transaction.Failed!;
        Raise(
            PurchaseFailed,
            new(transaction.ProductId, InfoOf(transaction, passthroughData), failed.Error, failed.ErrorMessage)
        );
        _service
            .FailedTransaction(transaction, passthroughData)
            .LogIfAnyErrors(Log, nameof(InAppPurchaseService.FailedTransaction));
        LogOutcome("failed", transaction, passthroughData, $"{failed.Error}", failed.ErrorMessage);
        Log.WarnParams(
            "Purchase failed, product_id={0}, request_id={1} transaction_error={2} error_message={3} transaction_id={4} code=purchase_failed",
            transaction.ProductId,
            passthroughData?.PurchaseRequestId,
            failed.Error,
            failed.ErrorMessage,
            transaction.Purchase?.TransactionId
        );
    }

    public void OnPurchaseCancelledEvent(TransactionData transaction, PassthroughData? passthroughData)
    {
        Raise(PurchaseCancelled, new(transaction.ProductId, InfoOf(transaction, passthroughData)));
        Forget(passthroughData);
        LogOutcome("cancelled", transaction, passthroughData);
    }

    public void OnPurchasePendingEvent(TransactionData transaction, PassthroughData? passthroughData, bool willComplete)
    {
        var purchase = transaction.Purchase!;
        Raise(
            PurchasePending,
            new(
                transaction.ProductId,
                InfoOf(transaction, passthroughData),
                purchase.TransactionId,
                purchase.ReceiptData,
                purchase.Date,
                purchase.Signature,
                willComplete
            )
        );
        LogOutcome("pending", transaction, passthroughData, _sessionId, purchase.TransactionId);
    }

    public void OnPurchasePendingApprovalEvent(TransactionData transaction, PassthroughData? passthroughData)
    {
        var purchase = transaction.Purchase!;
        Raise(
            PurchasePendingApprovalOccurred,
            new(
                transaction.ProductId,
                InfoOf(transaction, passthroughData),
                purchase.TransactionId,
                purchase.ReceiptData,
                purchase.Date,
                purchase.Signature
            )
        );
        LogOutcome("pending_approval", transaction, passthroughData, _sessionId, purchase.TransactionId);
        // Most listeners only ask whether a purchase still waits.
        OnPurchasePendingEvent(transaction, passthroughData, willComplete: false);
    }

    public void OnPurchaseWarningEvent(TransactionData transaction, PassthroughData? passthroughData, string message)
    {
        Raise(PurchaseWarningOccurred, new(transaction.ProductId, InfoOf(transaction, passthroughData), message));
        LogOutcome("warning", transaction, passthroughData, message);
    }

    public void OnPurchaseRestoredEvent(bool status, IReadOnlyList<PurchaseRestored>? restoredProductIds)
    {
        Raise(PurchaseRestored, new(status, restoredProductIds));
        _trackService.LogStep("purchase", "restored", $"{status}");
    }

    public override async Task<Result> FinishTransaction(string transactionId)
    {
        if (!_completed.TryGetValue(transactionId, out var completed))
            return Failure($"Unable to FinishTransaction because it is not valid. TransactionId={transactionId}");
        LogFinish("initiated");
        if (await FindStoreProblem() is { } problem)
            return Failure($"{problem} Not finishing transaction, transaction_id={transactionId}.");

        var finished = await Store.FinishPurchase(completed.Transaction);
        if (!finished.IsSuccessful)
            return Failure($"FinishPurchase failed for transaction_id={transactionId}. {finished.ErrorInfo.Message}");
        _completed.Remove(transactionId);
        Forget(completed.Request);
        LogFinish("completed", value: completed.Request?.MillisecondsSinceStartTime);
        return Result.Success();

        Result Failure(string message)
        {
            Log.Warn(message);
            LogFinish("failed", message);
            return Result.Error(null, message);
        }

        void LogFinish(string phylum, string? family = null, long? value = 1) =>
            _trackService.LogStep(
                "finishPurchase",
                phylum,
                completed.Transaction?.SanitizedProductId,
                family ?? _sessionId,
                transactionId,
                completed.Request?.PurchaseRequestId,
                value
            );
    }

    public override async void RestorePurchases()
    {
        var problem = _storeInitTask == null ? "InAppPurchaser was not initialized." : await FindStoreProblem();
        if (problem == null)
        {
            Store.RestorePurchases();
            return;
        }
        Log.Warn("{0} Could not restore purchases.", problem);
        OnPurchaseRestoredEvent(false, null);
    }

    /// <summary>An error as long as nobody listens.</summary>
    private Result CompleteTransactions()
    {
        if (PurchaseCompleted == null)
            return Result.Error(null, "Complete Transaction task cannot complete");
        foreach (var (transaction, passthroughData) in _completed.Values.ToList())
        {
            var purchase = transaction.Purchase!;
            Raise(
                PurchaseCompleted,
                new(
                    transaction.ProductId,
                    InfoOf(transaction, passthroughData),
                    purchase.TransactionId,
                    purchase.ReceiptData,
                    purchase.Date,
                    purchase.Signature
                )
            );
            LogOutcome("completed", transaction, passthroughData, _sessionId, purchase.TransactionId);
        }
        return Result.Success();
    }

    private static PurchaseRequestInfo? InfoOf(TransactionData transaction, PassthroughData? passthroughData) =>
        transaction.Request ?? passthroughData?.ToPurchaseRequestInfo();

    private void Forget(PassthroughData? passthroughData)
    {
        if (passthroughData != null)
            _requests.Remove(passthroughData.PurchaseRequestId);
    }

    private void Raise<T>(EventHandler<T>? handlers, T outcome) => EventsUtil.SafeInvoke(handlers, Log, this, outcome);

    private void LogOutcome(
        string phylum,
        TransactionData transaction,
        PassthroughData? passthroughData,
        string? family = null,
        string? genus = null
    ) =>
        _trackService.LogStep(
            "purchase",
            phylum,
            transaction.SanitizedProductId,
            family,
            genus,
            passthroughData?.PurchaseRequestId,
            phylum == "completed" ? passthroughData?.MillisecondsSinceStartTime : 1
        );
}
