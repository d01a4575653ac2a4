using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;
using static Brisko.Payments.IAP.Transaction;

namespace Brisko.Payments.IAP.Impl;

/// <summary>
/// Takes what the store tells of purchases. Those that are paid go to the back end first, again and again until it has
/// said yes or no; then everybody else hears of them.
/// </summary>
public sealed class TransactionFactory(
    IPurchaseOutcomes outcomes,
    InAppPurchaseService service,
    TrackServiceBase trackService,
    InAppPurchaseSettings settings
)
{
    private readonly Dictionary<string, RetryHelper<Result>> _validations = [];

    /// <summary>Stores on the web tell the back end themselves.</summary>
    private bool IsValidatedByStore => settings.Store is Store.DirectPay or Store.StripeAndroid;

    public void Save(TransactionData transaction, PassthroughData? passthroughData, string warningMessage = "")
    {
        if (
            transaction is { Purchase: { } purchase, State: TransactionState.Pending or TransactionState.Completed }
            && !IsValidatedByStore
        )
            _ = Validate(transaction, purchase, passthroughData);
        else
            PostSave(transaction, passthroughData, warningMessage);
    }

    /// <summary>Hands in nothing more. The store tells of the same purchases again.</summary>
    public void Stop()
    {
        foreach (var validation in _validations.Values)
            validation.Stop();
        _validations.Clear();
    }

    private async Task Validate(
        TransactionData transaction,
        TransactionData.PurchaseData purchase,
        PassthroughData? passthroughData
    )
    {
        // Stores tell more than once.
        if (_validations.TryGetValue(purchase.TransactionId, out var running))
        {
            running.ForceRetryNow();
            return;
        }
        var validation = settings.TransactionRetries.Apply(
            () => TryToValidate(transaction, purchase, passthroughData),
            Log<TransactionFactory>.Instance,
            settings.ThreadDispatcher
        );
        _validations.Add(purchase.TransactionId, validation);
        var result = await validation.RunTask();
        if (validation.IsStopped)
            return;
        _validations.Remove(purchase.TransactionId);
        if (result.IsSuccessful)
            return;
        var message =
            $"Validate Transaction Retry Task was unsuccessful. errorInfo={result.ErrorInfo.Message}, transactionData={transaction}";
        var error = PurchaseFailedEventArgs.ErrorType.FinishRetryExceeded;
        PostSave(TransactionData.Failure(transaction.ProductId, error, message, purchase), passthroughData);
    }

    /// <returns>An error if it shall be tried again.</returns>
    private async Task<Result> TryToValidate(
        TransactionData transaction,
        TransactionData.PurchaseData purchase,
        PassthroughData? passthroughData
    )
    {
        if (!IsWanted())
            return Result.Error(null, "Validation stopped.");
        LogStep("validation_started");
        Result<ConfirmedTransaction, CreateTransactionError> answer;
        try
        {
            answer = await service.CreateTransaction(transaction, passthroughData);
        }
        catch (Exception e)
        {
            LogStep("failed", e.Message);
            Log<TransactionFactory>.Warn(e, "Exception during validation, code=validating_transaction_exception");
            return Warn("Exception during validation.");
        }

        if (!IsWanted())
            return Result.Error(null, "Validation stopped.");
        if (answer.IsSuccessful)
        {
            LogStep("validation_success", purchase.TransactionId, passthroughData?.MillisecondsSinceStartTime);
            PostSave(Complete(transaction, purchase, answer.SuccessValue, passthroughData), passthroughData);
            return Result.Success();
        }
        switch (answer.ErrorInfo.Error)
        {
            case CreateTransactionError.Pending:
                outcomes.OnPurchasePendingEvent(transaction, passthroughData, willComplete: true);
                return Result.Error(null, "Validate Transaction Pending.");
            case CreateTransactionError.InvalidTransaction:
                LogStep("validation_failed");
                PostSave(
                    TransactionData.Failure(
                        transaction.ProductId,
                        PurchaseFailedEventArgs.ErrorType.ReceiptValidationError,
                        "Server receipt validation failed",
                        purchase
                    ),
                    passthroughData
                );
                return Result.Success();
            case CreateTransactionError.NetworkFailure:
                return Warn("Validation failed.");
            default:
                return Result.Error(null, "Unhandled Create Transaction Request.");
        }

        bool IsWanted() => _validations.ContainsKey(purchase.TransactionId);

        Result Warn(string message)
        {
            PostSave(transaction with { State = TransactionState.Warning }, passthroughData, message);
            return Result.Error(null, message);
        }

        void LogStep(string phylum, string? family = null, long? value = 1) =>
            trackService.LogStep(
                "save_transaction",
                phylum,
                transaction.SanitizedProductId,
                family,
                milestone: passthroughData?.PurchaseRequestId,
                value: value
            );
    }

    private static TransactionData Complete(
        TransactionData transaction,
        TransactionData.PurchaseData purchase,
        ConfirmedTransaction confirmed,
        PassthroughData? passthroughData
    ) =>
        transaction with
        {
            State = TransactionState.Completed,
            Purchase =
                purchase.TransactionId.Length > 0
                    ? purchase
                    : purchase with
                    {
                        TransactionId = confirmed.TransactionId,
                    },
            Request = confirmed.Request is { PurchasableItem: null } request
                ? request with
                {
                    PurchasableItem = passthroughData?.PurchasableItem,
                }
                : confirmed.Request,
        };

    private void PostSave(TransactionData transaction, PassthroughData? passthroughData, string warningMessage = "")
    {
        switch (transaction.State)
        {
            case TransactionState.Failed:
                outcomes.OnPurchaseFailedEvent(transaction, passthroughData);
                break;
            case TransactionState.Pending:
                if (IsValidatedByStore)
                    outcomes.OnPurchasePendingEvent(transaction, passthroughData, willComplete: false);
                break;
            case TransactionState.PendingApproval:
                outcomes.OnPurchasePendingApprovalEvent(transaction, passthroughData);
                break;
            case TransactionState.Cancelled:
                outcomes.OnPurchaseCancelledEvent(transaction, passthroughData);
                break;
            case TransactionState.Warning:
                outcomes.OnPurchaseWarningEvent(transaction, passthroughData, warningMessage);
                break;
            case TransactionState.Completed:
                outcomes.OnPurchaseCompletedEvent(transaction, passthroughData);
                break;
            default:
                Log<TransactionFactory>.Error("PostSave - Unknown TransactionState:{0}", transaction);
                break;
        }
    }
}
