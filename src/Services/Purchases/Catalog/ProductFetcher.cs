/*
 * Builds the list of purchasable items from two sources asked in turn: first the catalogue
 * service, then the store for the ids that the catalogue named. When the catalogue can't be had,
 * the products in PurchasableCatalog take its place; when the store tells nothing of a product,
 * its known store data does. Failures of either source are logged and become null inside, and the
 * status in the result tells the caller what was missing. Calls that overlap share one running
 * task.
 */
using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Track;

namespace Brisko.Payments.IAP.Impl;

/// <summary>Joins what the catalogue sells with what the store tells of it. Whoever doesn't answer is left out.</summary>
internal sealed class ProductFetcher(
    CatalogService catalogService,
    StoreBase store,
    PurchasableCatalog known,
    TrackServiceBase trackService,
    InAppPurchaseSettings settings
)
{
    /// <summary>
    /// The latest fetch. Once it has completed, whether well or not, the next Fetch starts anew.
    /// </summary>
    private Task<FetchProductsResult>? _running;

    /// <summary>Who asks while others wait gets the same answer.</summary>
    public Task<FetchProductsResult> Fetch() => _running is { IsCompleted: false } ? _running : _running = FetchNow();

    private async Task<FetchProductsResult> FetchNow()
    {
        // Only null falls back to the known products. They are empty until PurchasableCatalog has
        // been filled, and then the store is asked for an empty list of ids.
        var products = await FetchCatalog() ?? [.. known.Items.Select(item => item.CatalogInfo)];
        var storeProducts = await FetchStore([.. products.Select(product => product.ProductId)]);

        var items = new List<PurchasableItem>();
        var invalidIds = new List<string>();
        foreach (var product in products)
        {
            var id = product.ProductId;
            // Both a store that didn't answer and an answer without this id lead past this branch.
            if (storeProducts?.GetValueOrDefault(id) is { } told)
            {
                items.Add(new PurchasableItem(product, told));
                continue;
            }
            // The id is reported as invalid even if older store data fills the gap, so an item can
            // have StoreInfo and still be among the invalid ids. If the store didn't answer, all
            // ids end up here.
            invalidIds.Add(id);
            items.Add(new PurchasableItem(product, known.ByProductId.GetValueOrDefault(id)?.StoreInfo));
        }
        // The three numbers are products asked for, products the store told of now, and items with
        // store data from now or before. With 3 products, 2 of them told and the third known from
        // earlier, they are 3, 2 and 3.
        trackService.LogStep(
            "get_products",
            "succeed",
            $"{products.Count}",
            $"{products.Count - invalidIds.Count}",
            $"{items.Count(item => item.StoreInfo != null)}"
        );
        // A new player knows none from before, and would have nothing to buy until the next usual look.
        var status =
            storeProducts == null ? PurchasableItemsStatus.StoreProductsNotFetched
            : products.Count == 0 ? PurchasableItemsStatus.CatalogProductsNotFetched
            : PurchasableItemsStatus.Successful;
        return new FetchProductsResult(items, invalidIds, status);
    }

    /// <returns>Null when there is no catalogue to be had.</returns>
    private async Task<IReadOnlyList<CatalogProduct>?> FetchCatalog()
    {
        try
        {
            var catalog = await catalogService.FetchProducts();
            if (catalog.IsSuccessful)
                return catalog.SuccessValue.Products;
            var error = catalog.ErrorInfo;
            LogFailure("catalog_products_not_found", $"{error.Error}");
            // A request that failed is only a warning; a catalogue that arrived but can't be used,
            // as with InvalidDigest, is an error.
            Log<ProductFetcher>.LogLevel(
                error.Error == FetchCatalogProductsError.RequestFailed ? LogLevel.Warn : LogLevel.Error,
                null,
                "Catalog fetch products task failed, error value={0}, message={1}",
                error.Error,
                error.Message
            );
        }
        catch (Exception e)
        {
            LogFailure("catalog_products_exception", e.Message);
            Log<ProductFetcher>.Warn(e, "Error occurred fetching catalog products. code=catalog_products_failed");
        }
        // Refusals and exceptions both end here, so the caller can go on with the known products.
        return null;
    }

    /// <returns>By product id; null when the store doesn't answer.</returns>
    private async Task<Dictionary<string, StoreProduct>?> FetchStore(IReadOnlyList<string> productIds)
    {
        try
        {
            var answer = await settings
                .StoreCatalogRetries.Apply(
                    () => store.FetchStoreProducts(productIds),
                    Log<ProductFetcher>.Instance,
                    settings.ThreadDispatcher
                )
                .RunTask();
            // An answer with no valid product gives an empty dictionary, not null, so the status
            // doesn't become StoreProductsNotFetched.
            if (answer.IsSuccessful)
                return ById(answer);
            var error = answer.ErrorInfo;
            LogFailure("store_products_not_found", $"{error.Error}", error.Message);
            Log<ProductFetcher>.Warn("Fetching store products connectivity issues - {0}", error.Message);
        }
        catch (Exception e)
        {
            LogFailure("store_products_exception", e.Message);
            Log<ProductFetcher>.Warn(e, "Error occurred fetching store products. code=store_products_failed");
        }
        return null;
    }

    /// <summary>
    /// Invalid products are only logged with their flaws. As they are missing from the dictionary,
    /// FetchNow lists their ids as invalid.
    /// </summary>
    private static Dictionary<string, StoreProduct> ById(FetchStoreProductsResult answer)
    {
        foreach (var product in answer.InvalidStoreProducts)
            Log<ProductFetcher>.Warn(
                "StoreProduct is not valid. ProductId={0}. Reason: {1}, category=store_product_not_valid",
                product.ProductId,
                product.Flaws
            );
        var products = new Dictionary<string, StoreProduct>();
        // The id can't be null here, since a product without one isn't valid. Of two with the same
        // id the first stays; Add instead of TryAdd would throw and lose the whole answer.
        foreach (var product in answer.StoreProducts)
            if (!products.TryAdd(product.ProductId!, product))
                Log<ProductFetcher>.Warn(
                    "Items should not have the same product_id. Your game is incorrectly configured with the item {0}. code=duplicate_store_products",
                    product.ProductId
                );
        return products;
    }

    private void LogFailure(string clazz, string family, string? genus = null) =>
        trackService.LogStep("get_products", "failed", clazz, family, genus);
}
