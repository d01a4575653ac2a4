/*
 * Holds what a store tells of one product, read from a map whose keys a StoreProductKeySchema can
 * set. Flaws finds the missing texts, IsValid follows from it, and FetchStoreProductsResult sorts
 * products by that. ToDictionary writes under the class's own keys, so its maps must be read back
 * without a schema.
 */
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>A product as the store names and prices it for the player.</summary>
/// <param name="DisplayPrice">As the store writes it.</param>
public sealed record StoreProduct(
    string? ProductId,
    string? Name,
    string? Description,
    string? DisplayPrice,
    string? Currency,
    decimal PriceAmount
)
{
    /// <summary>Stands for a currency that the store doesn't tell.</summary>
    public const string UnknownCurrency = "XXX";

    private static readonly StoreProductKeySchema OwnKeys = new(
        "productId",
        "name",
        "description",
        "displayPrice",
        "currency",
        "priceAmount"
    );

    /// <summary>
    /// Replaces the property that the record would make from the parameter, so null and empty text
    /// both become "XXX". It has no setter, so a "with" expression can't change it.
    /// </summary>
    public string Currency { get; } = string.IsNullOrEmpty(Currency) ? UnknownCurrency : Currency;

    /// <summary>
    /// Only null texts count. An empty name, an unknown currency or a PriceAmount of 0 leaves the
    /// product valid.
    /// </summary>
    public bool IsValid => Flaws.Length == 0;

    /// <summary>A line for each text that is missing.</summary>
    public string Flaws =>
        string.Join(
            '\n',
            from text in new[]
            {
                (Name: "Product Id", Value: ProductId),
                (Name: "Name", Value: Name),
                (Name: "Description", Value: Description),
                (Name: "DisplayPrice", Value: DisplayPrice),
            }
            where text.Value == null
            select $"{text.Name} was null."
        );

    /// <summary>
    /// A price amount that is missing becomes 0, and missing texts stay null for Flaws to report.
    /// </summary>
    public static StoreProduct FromDictionary(Dictionary<string, object?> map, StoreProductKeySchema? keys = null)
    {
        keys ??= OwnKeys;
        return new(
            CollectionsUtil.GetString(map, keys.ProductIdKey),
            CollectionsUtil.GetString(map, keys.NameKey),
            CollectionsUtil.GetString(map, keys.DescriptionKey),
            CollectionsUtil.GetString(map, keys.DisplayPriceKey),
            CollectionsUtil.GetString(map, keys.CurrencyKey),
            CollectionsUtil.GetDecimal(map, keys.PriceAmountKey, 0)
        );
    }

    /// <summary>
    /// An unknown currency is written as "XXX" and reads back the same.
    /// </summary>
    public Dictionary<string, object?> ToDictionary() =>
        new()
        {
            [OwnKeys.ProductIdKey] = ProductId,
            [OwnKeys.NameKey] = Name,
            [OwnKeys.DescriptionKey] = Description,
            [OwnKeys.DisplayPriceKey] = DisplayPrice,
            [OwnKeys.CurrencyKey] = Currency,
            [OwnKeys.PriceAmountKey] = (double)PriceAmount,
        };
}
