namespace Brisko.Payments.IAP.Impl;

/// <param name="Request">Null when the back end tells nothing of it.</param>
public sealed record ConfirmedTransaction(string TransactionId, PurchaseRequestInfo? Request);
