namespace Brisko.Payments.IAP.Impl;

/// <param name="Time">When it was made.</param>
public sealed record Catalog(IReadOnlyList<CatalogProduct> Products, DateTime Time);
