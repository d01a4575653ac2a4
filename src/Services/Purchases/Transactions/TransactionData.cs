namespace Brisko.Payments.IAP.Impl;

/// <summary>What became of one purchase at the store.</summary>
/// <param name="Request">As the back end knows it, once it has confirmed the purchase.</param>
public sealed record TransactionData(
    string ProductId,
    Transaction.TransactionState State,
    TransactionData.FailedData? Failed = null,
    TransactionData.PurchaseData? Purchase = null,
    PurchaseRequestInfo? Request = null
)
{
    public sealed record FailedData(PurchaseFailedEventArgs.ErrorType Error, string ErrorMessage);

    /// <summary>What the store wrote down. Receipts are worth money: they stay out of logs.</summary>
    /// <param name="Signature">The store's, if it signs.</param>
    /// <param name="PurchaseToken">By which the store finishes the purchase; that of Google alone.</param>
    /// <param name="Amazon">Who bought; that of Amazon alone.</param>
    /// <param name="DelayedUntil">When the back end shall confirm; that of the simulated store alone.</param>
    public sealed record PurchaseData(
        string TransactionId,
        string ReceiptData,
        string Date,
        string? Signature = null,
        string? PurchaseToken = null,
        AmazonData? Amazon = null,
        DateTime? DelayedUntil = null
    )
    {
        public override string ToString() => $"TransactionId: {TransactionId}, Date: {Date}";
    }

    public sealed record AmazonData(string UserId, bool Sandbox);

    public static TransactionData Failure(
        string productId,
        PurchaseFailedEventArgs.ErrorType error,
        string message,
        PurchaseData? purchase = null
    ) => new(productId, Transaction.TransactionState.Failed, new(error, message), purchase);

    public string? SanitizedProductId => Transaction.GetSanitizedProductId(ProductId);
}
