/*
 * Carries a completed purchase's data without a vendor, so DirectPay is null; handlers of
 * PurchaseCompleteEventArgs accept it too.
 */
namespace Brisko.Payments.IAP;

public sealed class PurchasePendingApprovalEventArgs(
    string productId,
    PurchaseRequestInfo? requestInfo,
    string transactionId,
    string receiptData,
    string date,
    string? signature
) : PurchaseCompleteEventArgs(productId, requestInfo, transactionId, receiptData, date, signature);
