/*
 * Describes the introductory offer within a BillingPeriod and converts it to and from a map. An
 * empty map means no offer, and an unknown type or unit throws, which makes
 * CatalogProduct.FromDictionary leave out the whole product.
 */
using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>What a subscription costs at first, and for how long.</summary>
public sealed record IntroductoryPricing(
    IntroductoryTypes IntroductoryType,
    UnitOfTimeTypes UnitOfTime,
    int Duration,
    double Price
)
{
    /// <exception cref="FormatException">Of a kind that this version doesn't know.</exception>
    public static IntroductoryPricing? FromDictionary(Dictionary<string, object?> map) =>
        map.Count == 0
            ? null
            : new(
                BillingPeriod.ReadName<IntroductoryTypes>(map, "type"),
                BillingPeriod.ReadName<UnitOfTimeTypes>(map, "unit_of_time"),
                CollectionsUtil.GetInt(map, "duration"),
                CollectionsUtil.GetDouble(map, "price")
            );

    /// <summary>
    /// The enumerations are written by name, for instance "Free_Trial", and read back by ReadName,
    /// so renaming a member makes maps written earlier unreadable.
    /// </summary>
    public Dictionary<string, object?> AsDictionary() =>
        new()
        {
            ["unit_of_time"] = UnitOfTime.ToString(),
            ["duration"] = Duration,
            ["type"] = IntroductoryType.ToString(),
            ["price"] = Price,
        };
}
