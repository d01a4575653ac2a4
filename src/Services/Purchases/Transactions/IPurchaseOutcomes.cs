namespace Brisko.Payments.IAP.Impl;

/// <summary>Hears what becomes of purchases.</summary>
public interface IPurchaseOutcomes
{
    void OnPurchaseCompletedEvent(TransactionData transaction, PassthroughData? passthroughData);

    void OnPurchaseFailedEvent(TransactionData transaction, PassthroughData? passthroughData);

    void OnPurchaseCancelledEvent(TransactionData transaction, PassthroughData? passthroughData);

    /// <param name="willComplete">Whether it is paid, and only the back end's word is missing.</param>
    void OnPurchasePendingEvent(TransactionData transaction, PassthroughData? passthroughData, bool willComplete);

    void OnPurchasePendingApprovalEvent(TransactionData transaction, PassthroughData? passthroughData);

    void OnPurchaseWarningEvent(TransactionData transaction, PassthroughData? passthroughData, string message);

    void OnPurchaseRestoredEvent(bool status, IReadOnlyList<PurchaseRestored>? restoredProductIds);
}
