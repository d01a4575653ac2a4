/*
 * Holds one product of the catalogue and turns it into a key-value map and back. CatalogText.Read
 * calls FromDictionary for each entry of the downloaded list and drops those that come back null,
 * while CatalogText.Write uses AsDictionary to publish. Both directions must agree on the keys,
 * such as "icon_url" for ImageUrl, or a value is lost on the way.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>A product as the game sees it.</summary>
public sealed record CatalogProduct
{
    /// <summary>The game's own name for it.</summary>
    public required string ProductCode { get; init; }

    /// <summary>The store's name for it.</summary>
    public required string ProductId { get; init; }

    public string? Name { get; init; }

    public decimal UsdAmount { get; init; }

    public int GameSkuId { get; init; }

    public string? Type { get; init; }

    public string? Category { get; init; }

    public string? ImageUrl { get; init; }

    public int Priority { get; init; }

    public List<string>? Tags { get; init; }

    public Dictionary<string, object?> Metadata { get; init; } = [];

    /// <summary>
    /// FromDictionary fills this with a new dictionary each time, and record equality compares
    /// dictionaries by reference, so two products read from the same map are never equal.
    /// </summary>
    public Dictionary<string, long> Adjustments { get; init; } = [];

    public bool Subscription { get; init; }

    public BillingPeriod? BillingPeriod { get; init; }

    /// <returns>Null for a product without a code or an id, or with a billing period that nobody knows.</returns>
    public static CatalogProduct? FromDictionary(Dictionary<string, object?> map)
    {
        // Code and id are checked before anything else is read, so a product that gets further has
        // both, and the warning below can name the id.
        if (ReadCode(map) is not { Length: > 0 } code || ReadText("product_id") is not { Length: > 0 } id)
            return null;
        // ReadName throws a FormatException for an unknown unit of time or introductory type. With
        // "unit_of_time" = "month" the product is built with Month; with "fortnight" it is logged
        // and null is returned, so one bad entry doesn't cost the whole catalogue. Other kinds of
        // exception pass through to the caller.
        try
        {
            return new CatalogProduct
            {
                ProductCode = code,
                ProductId = id,
                Name = ReadText("name"),
                UsdAmount = CollectionsUtil.GetDecimal(map, "usd_amount", 0),
                GameSkuId = CollectionsUtil.GetInt(map, "game_sku_id"),
                Type = ReadText("type"),
                Category = ReadText("category"),
                ImageUrl = ReadText("icon_url"),
                Priority = CollectionsUtil.GetInt(map, "priority"),
                Tags = CollectionsUtil.GetList<string>(map, "tags"),
                Metadata = CollectionsUtil.GetDictionaryOrDefault(map, "metadata"),
                Adjustments = ReadAdjustments(map),
                Subscription = CollectionsUtil.GetBool(map, "subscription"),
                BillingPeriod = ReadBillingPeriod(map),
            };
        }
        catch (FormatException e)
        {
            Log<CatalogProduct>.Warn(e, "The product {0} is left out.", id);
            return null;
        }

        string? ReadText(string key) => CollectionsUtil.GetString(map, key);
    }

    public Dictionary<string, object?> AsDictionary()
    {
        // The amount goes out as a double and comes back through GetDecimal. Texts that are null
        // keep their key with a null value, whereas tags and billing period are left out
        // altogether.
        var map = new Dictionary<string, object?>
        {
            ["name"] = Name,
            ["usd_amount"] = (double)UsdAmount,
            ["game_sku_id"] = GameSkuId,
            ["product_id"] = ProductId,
            ["type"] = Type,
            ["category"] = Category,
            ["icon_url"] = ImageUrl,
            ["priority"] = Priority,
            ["product_code"] = ProductCode,
            ["subscription"] = Subscription,
            ["metadata"] = Metadata,
            ["adjustments"] = Adjustments,
        };
        if (Tags != null)
            map["tags"] = Tags;
        // ReadBillingPeriod turns an empty map into null, so a product without a period needs no
        // key here.
        if (BillingPeriod != null)
            map["billing_period"] = BillingPeriod.AsDictionary();
        return map;
    }

    /// <summary>Older catalogues call it an id.</summary>
    internal static string? ReadCode(Dictionary<string, object?> map) =>
        (map.GetValueOrDefault("product_code") ?? map.GetValueOrDefault("id")) as string;

    internal static Dictionary<string, long> ReadAdjustments(Dictionary<string, object?> map)
    {
        var adjustments = new Dictionary<string, long>();
        CollectionsUtil.SafeForEach<long>(CollectionsUtil.GetDictionaryOrDefault(map, "adjustments"), adjustments.Add);
        return adjustments;
    }

    /// <summary>
    /// A FormatException from the period or its introductory pricing isn't caught here; it reaches
    /// FromDictionary, which then gives up the product.
    /// </summary>
    internal static BillingPeriod? ReadBillingPeriod(Dictionary<string, object?> map) =>
        BillingPeriod.FromDictionary(CollectionsUtil.GetDictionaryOrDefault(map, "billing_period"));
}
