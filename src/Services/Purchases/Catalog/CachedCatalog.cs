/*
 * Pairs the items on sale with their catalogue's time, as CatalogCache loads and saves them.
 */
namespace Brisko.Payments.IAP.Impl;

public sealed record CachedCatalog(IReadOnlyList<PurchasableItem> Items, DateTime CatalogTimestamp)
{
    public static readonly CachedCatalog Empty = new([], DateTime.SpecifyKind(DateTime.MinValue, DateTimeKind.Utc));
}
