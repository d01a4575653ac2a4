/*
 * Packs a purchase request into one flat map, and unpacks it from the JSON text in which the back
 * end returns it. Reserved keys hold the request id and either the store's half of the item or the
 * whole item, beside the app's metadata. Reading takes the id and the item out and passes on the
 * same map as the metadata.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>The request of a purchase as the back end keeps it: its id, its item and the app's own metadata in one map.</summary>
internal static class CustomAttributes
{
    private const string RequestId = "iap_client_request_id";
    private const string StoreProduct = "iap_client_store_product";
    private const string Item = "iap_client_purchasable_item";

    public static Dictionary<string, object?> Write(PurchaseRequestInfo request)
    {
        var attributes = new Dictionary<string, object?> { [RequestId] = request.RequestId };
        // With store data only that half is written, since reading rebuilds the other half from
        // the back end's product.
        if (request.PurchasableItem is { StoreInfo: { } storeInfo })
            attributes[StoreProduct] = storeInfo.ToDictionary();
        else if (request.PurchasableItem is { } item)
            attributes[Item] = item.ToDictionary();
        // This must come last: TryAdd keeps what is there, so metadata that uses
        // iap_client_request_id can't replace the id.
        foreach (var (key, value) in request.Metadata)
            attributes.TryAdd(key, value);
        return attributes;
    }

    /// <param name="product">As the back end's catalogue has it.</param>
    /// <returns>Null when the text holds no request.</returns>
    public static PurchaseRequestInfo? Read(string? text, Dictionary<string, object?> product)
    {
        if (Json.Deserialize(text) is not Dictionary<string, object?> attributes)
            return null;
        if (CollectionsUtil.GetString(attributes, RequestId) is not { Length: > 0 } requestId)
            return null;
        attributes.Remove(RequestId);
        var item = TakeItem(attributes, product);
        return new PurchaseRequestInfo(requestId, attributes, item);
    }

    private static PurchasableItem? TakeItem(
        Dictionary<string, object?> attributes,
        Dictionary<string, object?> product
    )
    {
        // A whole item wins over the back end's product, which is used only if none was written.
        if (attributes.Remove(Item, out var item) && item is Dictionary<string, object?> itemMap)
            return PurchasableItem.FromDictionary(itemMap);
        if (CatalogProduct.FromDictionary(product) is not { } catalogProduct)
            return null;
        attributes.Remove(StoreProduct, out var store);
        return new PurchasableItem(
            catalogProduct,
            store is Dictionary<string, object?> map ? IAP.Impl.StoreProduct.FromDictionary(map) : null
        );
    }
}
