/*
 * Holds the earnings of one impression, copied from a line item or read from the JSON in a
 * device's message.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Brisko.Ads.Engine;

/// <summary>What showing an ad once has earned.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed record AdRevenueDetails
{
    public double Revenue { get; init; }

    public string CurrencyType { get; init; } = "";

    /// <summary>Who says so.</summary>
    public string Precision { get; init; } = "";

    /// <summary>
    /// Only the amount comes from the item; currency and precision are fixed here.
    /// </summary>
    internal static AdRevenueDetails Of(LineItem item) =>
        new()
        {
            Revenue = item.Revenue,
            CurrencyType = "USD",
            Precision = "publisher_defined",
        };
}
