using System.Globalization;
using Brisko.Core.Util;
using Brisko.Payments.IAP.Impl;

namespace Brisko.Payments.IAP;

/// <summary>
/// What the app shows and sells: a product of the catalogue, with name and price as the store tells them. Until the store
/// has answered, the price is that of the catalogue, in dollars.
/// </summary>
/// <param name="StoreInfo">Null until the store has told of it.</param>
public sealed record PurchasableItem(CatalogProduct CatalogInfo, StoreProduct? StoreInfo = null)
{
    private static readonly CultureInfo DollarCulture = CultureInfo.GetCultureInfo("en-US");

    /// <summary>The game's own name for it.</summary>
    public string ProductCode => CatalogInfo.ProductCode;

    /// <summary>The store's name for it.</summary>
    public string ProductId => StoreInfo?.ProductId ?? CatalogInfo.ProductId;

    public int GameSkuId => CatalogInfo.GameSkuId;

    public string? Name => StoreInfo == null ? CatalogInfo.Name : StoreInfo.Name;

    public string? Description => StoreInfo?.Description;

    public string? DisplayPrice =>
        StoreInfo == null ? CatalogInfo.UsdAmount.ToString("C", DollarCulture) : StoreInfo.DisplayPrice;

    public decimal PriceAmount => StoreInfo?.PriceAmount ?? CatalogInfo.UsdAmount;

    public string Currency => StoreInfo?.Currency ?? "USD";

    public string? Type => CatalogInfo.Type;

    public IReadOnlyList<string>? Tags => CatalogInfo.Tags;

    public IReadOnlyDictionary<string, object?> Metadata => CatalogInfo.Metadata;

    public IReadOnlyDictionary<string, long> Adjustments => CatalogInfo.Adjustments;

    public bool Subscription => CatalogInfo.Subscription;

    public BillingPeriod? BillingPeriod => CatalogInfo.BillingPeriod;

    /// <returns>Null for what the catalogue couldn't hold.</returns>
    public static PurchasableItem? FromDictionary(Dictionary<string, object?> map)
    {
        // What the item says of itself has the keys of the catalogue.
        var catalogInfo = CatalogProduct.FromDictionary(CollectionsUtil.GetDictionary(map, "catalog_info", map));
        var storeInfo = CollectionsUtil.GetDictionary(map, "store_info");
        return catalogInfo == null
            ? null
            : new(catalogInfo, storeInfo == null ? null : StoreProduct.FromDictionary(storeInfo));
    }

    public Dictionary<string, object?> ToDictionary()
    {
        var map = new Dictionary<string, object?>
        {
            ["product_code"] = ProductCode,
            ["product_id"] = ProductId,
            ["type"] = Type,
            ["game_sku_id"] = GameSkuId,
            ["name"] = Name,
            ["description"] = Description,
            ["display_price"] = DisplayPrice,
            ["price_amount"] = PriceAmount,
            ["currency"] = Currency,
            ["subscription"] = Subscription,
            ["adjustments"] = Adjustments,
            ["metadata"] = Metadata,
            ["tags"] = Tags,
            ["catalog_info"] = CatalogInfo.AsDictionary(),
        };
        if (BillingPeriod != null)
            map["billing_period"] = BillingPeriod.AsDictionary();
        if (StoreInfo != null)
            map["store_info"] = StoreInfo.ToDictionary();
        return map;
    }

    public override string ToString() =>
        $"[ProductCode={ProductCode}, ProductId={ProductId}, GameSkuId={GameSkuId}, Name={Name}, Price={DisplayPrice}, Type={Type}]";
}
