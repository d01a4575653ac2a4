/*
 * Carries a store's answer, either products sorted into valid and invalid ones, or an error with
 * both lists empty.
 */
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

public sealed class FetchStoreProductsResult : Result<FetchStoreProductsError>
{
    public FetchStoreProductsResult(IEnumerable<StoreProduct> products)
    {
        // A lookup gives an empty sequence for a key it lacks, so either list may be empty. The
        // result is a success even when no product is valid.
        var byValidity = products.ToLookup(product => product.IsValid);
        StoreProducts = [.. byValidity[true]];
        InvalidStoreProducts = [.. byValidity[false]];
    }

    public FetchStoreProductsResult(FetchStoreProductsError error, string? message = null)
        : base(new ErrorInfo<FetchStoreProductsError>(error, message)) { }

    public IReadOnlyList<StoreProduct> StoreProducts { get; } = [];

    /// <summary>Those without a name, a description or a price.</summary>
    public IReadOnlyList<StoreProduct> InvalidStoreProducts { get; } = [];
}
