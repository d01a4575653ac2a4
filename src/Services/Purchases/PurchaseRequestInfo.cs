namespace Brisko.Payments.IAP;

/// <summary>What the events tell of the request behind a purchase.</summary>
/// <param name="PurchasableItem">Null when the catalogue no longer has it.</param>
public sealed record PurchaseRequestInfo(
    string RequestId,
    IReadOnlyDictionary<string, object?> Metadata,
    PurchasableItem? PurchasableItem
);
