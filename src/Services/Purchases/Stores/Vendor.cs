using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>Somebody besides the store who takes the player's money.</summary>
public sealed record Vendor(
    string Name,
    bool Preferred,
    Dictionary<string, object?> Metadata,
    Dictionary<string, object?> Attributes,
    Dictionary<string, object?> ProductPricing
)
{
    /// <summary>Those that the back end names when a purchase is opened.</summary>
    public static List<Vendor> ReadAll(Dictionary<string, object?> prePurchaseParams) =>
        CollectionsUtil
            .GetListOrDefault<Dictionary<string, object?>>(prePurchaseParams, "vendors")
            .ConvertAll(vendor => new Vendor(
                CollectionsUtil.GetString(vendor, "name", ""),
                CollectionsUtil.GetBool(vendor, "preferred"),
                CollectionsUtil.GetDictionaryOrDefault(vendor, "metadata"),
                CollectionsUtil.GetDictionaryOrDefault(vendor, "attributes"),
                CollectionsUtil.GetDictionaryOrDefault(vendor, "product_pricing")
            ));
}
