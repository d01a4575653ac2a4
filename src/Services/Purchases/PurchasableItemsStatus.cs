namespace Brisko.Payments.IAP;

/// <summary>What of the items is missing.</summary>
public enum PurchasableItemsStatus
{
    CatalogAndStoreProductsNotFetched = 0,
    StoreProductsNotFetched = 1,
    CatalogProductsNotFetched = 2,
    Successful = 3,
    Unknown = 4,
}
