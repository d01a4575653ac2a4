namespace Brisko.Payments.IAP.Impl;

/// <summary>What a store is handed together with a request.</summary>
/// <param name="UserHash">Tells buyers apart without saying who they are.</param>
public sealed record AdditionalPurchaseParams(
    string? UserHash,
    IReadOnlyList<Vendor> Vendors,
    StripeDisplayParameters StripeDisplayParams
)
{
    public AdditionalPurchaseParams(string? userHash, Dictionary<string, object?> prePurchaseParams)
        : this(userHash, Vendor.ReadAll(prePurchaseParams), StripeDisplayParameters.FromDictionary(prePurchaseParams))
    { }
}
