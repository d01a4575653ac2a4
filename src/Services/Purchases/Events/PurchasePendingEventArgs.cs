namespace Brisko.Payments.IAP;

/// <param name="willComplete">Whether it is paid, and only the back end's word is missing.</param>
public sealed class PurchasePendingEventArgs(
    string productId,
    PurchaseRequestInfo? requestInfo,
    string transactionId,
    string receiptData,
    string date,
    string? signature,
    bool willComplete
) : PurchaseCompleteEventArgs(productId, requestInfo, transactionId, receiptData, date, signature)
{
    public bool WillComplete { get; } = willComplete;
}
