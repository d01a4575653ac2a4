using Brisko.Core.Util;

namespace Brisko.Payments.IAP.Impl;

/// <summary>How long one payment of a subscription lasts.</summary>
public sealed record BillingPeriod(UnitOfTimeTypes UnitOfTime, int Duration, IntroductoryPricing? IntroPricing = null)
{
    /// <exception cref="FormatException">Of a kind that this version doesn't know.</exception>
    public static BillingPeriod? FromDictionary(Dictionary<string, object?> map) =>
        map.Count == 0
            ? null
            : new(
                ReadName<UnitOfTimeTypes>(map, "unit_of_time"),
                CollectionsUtil.GetInt(map, "duration"),
                IntroductoryPricing.FromDictionary(CollectionsUtil.GetDictionaryOrDefault(map, "introductory_pricing"))
            );

    public Dictionary<string, object?> AsDictionary()
    {
        var map = new Dictionary<string, object?> { ["unit_of_time"] = UnitOfTime.ToString(), ["duration"] = Duration };
        if (IntroPricing != null)
            map["introductory_pricing"] = IntroPricing.AsDictionary();
        return map;
    }

    /// <summary>Reads a member of an enumeration by its name, in letters of either case, or by its number.</summary>
    internal static T ReadName<T>(Dictionary<string, object?> map, string key)
        where T : struct, Enum
    {
        var text = CollectionsUtil.GetString(map, key);
        return Enum.TryParse<T>(text, ignoreCase: true, out var value) && Enum.IsDefined(value)
            ? value
            : throw new FormatException($"The {key} '{text}' is unknown.");
    }
}
