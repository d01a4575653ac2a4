namespace Brisko.Payments.IAP;

public sealed record PurchaseRestored(string ProductId, string Type, string TransactionId);
