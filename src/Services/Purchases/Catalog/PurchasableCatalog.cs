/*
 * Keeps the items on sale in memory, as a list and by product id and code, together with their
 * status and time. Begin chooses the starting catalogue from the cache file and the one given by
 * the caller; Replace puts in a newer one. Both go through Replace, which changes all properties
 * together, saves the catalogue and returns the old and new items for an event. Before the first
 * Begin or Replace everything is empty.
 */
using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Track;

namespace Brisko.Payments.IAP.Impl;

/// <summary>What is sold now, and what was sold when the app ended.</summary>
internal sealed class PurchasableCatalog(CatalogCache cache, TrackServiceBase trackService, string sessionId)
{
    public IReadOnlyList<PurchasableItem> Items { get; private set; } = [];

    public IReadOnlyDictionary<string, PurchasableItem> ByProductId { get; private set; } =
        new Dictionary<string, PurchasableItem>();

    public IReadOnlyDictionary<string, PurchasableItem> ByProductCode { get; private set; } =
        new Dictionary<string, PurchasableItem>();

    public PurchasableItemsStatus Status { get; private set; }

    public DateTime Timestamp { get; private set; }

    /// <summary>Begins with the newer of what was sold last and what came with the app.</summary>
    public CatalogEventArgs Begin(CachedCatalog? initial)
    {
        var cached = cache.Load();
        CachedCatalog chosen;
        if (cached is { Items.Count: > 0 })
        {
            // A comparison with null is false, so without an initial catalogue the cached one is
            // chosen, as it is when both times are equal. That also makes the "initial!" below
            // hold.
            var isInitialNewer = initial?.CatalogTimestamp > cached.CatalogTimestamp;
            chosen = isInitialNewer ? initial! : cached;
            LogChoice(isInitialNewer ? "default_selected" : "cached_selected");
        }
        else if (initial is { Items.Count: > 0 })
        {
            chosen = initial;
            LogChoice("default_only");
        }
        else
        {
            chosen = CachedCatalog.Empty;
            LogChoice("no_catalog");
            Log<PurchasableCatalog>.Warn(
                "Starting IAP with no initial catalog.  It is strongly advised that you provide an initial catalog.  This avoids errors when granting items when the catalog has not yet been loaded."
            );
        }
        // Nothing has been fetched yet at this point, which the status says even when the chosen
        // catalogue has items.
        return Replace(chosen, PurchasableItemsStatus.CatalogAndStoreProductsNotFetched);

        void LogChoice(string choice) =>
            trackService.LogStep(
                "initial_catalog",
                "load",
                choice,
                initial == null ? "<none>" : $"{initial.CatalogTimestamp:o}",
                cached == null ? null : $"{cached.CatalogTimestamp:o}",
                sessionId
            );
    }

    /// <summary>Of several items with the same id or code the first one counts.</summary>
    public CatalogEventArgs Replace(CachedCatalog catalog, PurchasableItemsStatus status)
    {
        var items = new List<PurchasableItem>();
        var byId = new Dictionary<string, PurchasableItem>();
        var byCode = new Dictionary<string, PurchasableItem>();
        foreach (var item in catalog.Items)
        {
            // Either key being taken is enough. After an item with id a and code x, one with id b
            // and code x is skipped as well. Without this check, Add would throw on the second key
            // and the catalogue wouldn't be replaced.
            if (byId.ContainsKey(item.ProductId) || byCode.ContainsKey(item.ProductCode))
            {
                Log<PurchasableCatalog>.Warn(
                    "Initial catalog contains multiple items with the same product ID: {0}.  Skipping all but the first.",
                    item.ProductId
                );
                continue;
            }
            items.Add(item);
            byId.Add(item.ProductId, item);
            byCode.Add(item.ProductCode, item);
        }
        // The event must be made before the assignment, while Items still holds the old list. Each
        // call builds new collections, so lists handed out earlier don't change.
        var change = new CatalogEventArgs(Items, items, status);
        (Items, ByProductId, ByProductCode, Status, Timestamp) = (
            items,
            byId,
            byCode,
            status,
            catalog.CatalogTimestamp
        );
        // The catalogue is saved as it was given, including skipped duplicates, which Begin
        // filters again after loading. A failed save is only logged; the new items stay in force.
        var isSaved = cache.Save(catalog);
        trackService.LogStep("catalog_cache", "save", $"{isSaved}", milestone: sessionId);
        return change;
    }
}
