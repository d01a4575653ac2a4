namespace Brisko.Payments.IAP;

/// <param name="signature">The store's, if it signs.</param>
/// <param name="vendor">Who was paid, if it wasn't the store.</param>
public class PurchaseCompleteEventArgs(
    string productId,
    PurchaseRequestInfo? requestInfo,
    string transactionId,
    string receiptData,
    string date,
    string? signature = null,
    string? vendor = null
) : PurchaseEventArgs(productId, requestInfo)
{
    public sealed record GooglePlayData(string Signature);

    public sealed record DirectPayData(string Vendor);

    public string TransactionId { get; } = transactionId;

    public string ReceiptData { get; } = receiptData;

    public string Date { get; } = date;

    public GooglePlayData? GooglePlay { get; } = string.IsNullOrEmpty(signature) ? null : new(signature);

    public DirectPayData? DirectPay { get; } = string.IsNullOrEmpty(vendor) ? null : new(vendor);

    // The receipt is worth money and stays out of the log.
    public override string ToString() => $"{base.ToString()}, TransactionId: {TransactionId}, Date: {Date}";
}
