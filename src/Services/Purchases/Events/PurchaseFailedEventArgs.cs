namespace Brisko.Payments.IAP;

public sealed class PurchaseFailedEventArgs(
    string productId,
    PurchaseRequestInfo? requestInfo,
    PurchaseFailedEventArgs.ErrorType error,
    string errorMessage
) : PurchaseEventArgs(productId, requestInfo)
{
    public enum ErrorType
    {
        /// <summary>The store couldn't be reached.</summary>
        NotInitialized = -1000,

        /// <summary>The back end doesn't sell to this player.</summary>
        RiskScreenFailed = -3000,

        /// <summary>The back end doesn't sell this.</summary>
        PrePurchaseAuthFailed = -3001,

        PurchaseAlreadyInProgress = -3100,

        /// <summary>The back end doesn't know the receipt.</summary>
        ReceiptValidationError = -4000,

        /// <summary>The store refused.</summary>
        PurchaseError = -5000,

        /// <summary>The store doesn't sell this, or not any more.</summary>
        ItemUnavailable = -5001,

        /// <summary>The back end couldn't be told of the purchase.</summary>
        FinishRetryExceeded = -6000,

        StripeAuthenticationError = -7001,
        StripeKeyNotFound = -7002,
        InvalidStripeRequest = -7003,
        InvalidStripeResponse = -7004,
        StripeJsError = -7005,
        StripePurchaseFailed = -7006,
        GooglePlayVersionTooOld = -8000,
    }

    public ErrorType Error { get; } = error;

    public string ErrorMessage { get; } = errorMessage;

    public override string ToString() => $"{base.ToString()}, Error: {Error}, ErrorMessage: {ErrorMessage}";
}
