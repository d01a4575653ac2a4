namespace Brisko.Payments.IAP.Impl;

/// <summary>Under which keys a store tells of its products.</summary>
public sealed record StoreProductKeySchema(
    string ProductIdKey,
    string NameKey,
    string DescriptionKey,
    string DisplayPriceKey,
    string CurrencyKey,
    string PriceAmountKey
);
