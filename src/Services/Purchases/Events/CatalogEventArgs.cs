/*
 * Tells of a change of catalogue with the items before and after it; PurchasableCatalog.Replace
 * makes it, and the lists are kept without copying.
 */
namespace Brisko.Payments.IAP;

public sealed class CatalogEventArgs(
    IReadOnlyList<PurchasableItem> oldPurchasableItems,
    IReadOnlyList<PurchasableItem> newPurchasableItems,
    PurchasableItemsStatus status
) : EventArgs
{
    public IReadOnlyList<PurchasableItem> OldPurchasableItems { get; } = oldPurchasableItems;

    public IReadOnlyList<PurchasableItem> NewPurchasableItems { get; } = newPurchasableItems;

    public PurchasableItemsStatus Status { get; } = status;
}
