/*
 * Keeps what is known of a seen ad as texts, written to JSON under camel-case names and read back
 * from it. Of fills it from a line item of this engine, while AdsRunner reads it from the text of
 * a device's message. IsBanner is worked out from SlotType on each call and decides under which
 * key ImpressionStorage keeps the impression.
 */
using System.Globalization;
using Brisko.Core.Util;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Brisko.Ads.Engine;

/// <summary>What was shown.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed record AdImpressionDetails
{
    public string ImpressionId { get; init; } = "";

    public string SlotName { get; init; } = "";

    public string SlotType { get; init; } = "";

    public string CreativeType { get; init; } = "";

    public string LineItemId { get; init; } = "";

    public string CreativeId { get; init; } = "";

    public string ProviderId { get; init; } = "";

    public string Network { get; init; } = "";

    /// <summary>In milliseconds.</summary>
    public string AttemptDate { get; init; } = "";

    public string AdGroupId { get; init; } = "";

    // The device's own ads say it by a number.
    [JsonIgnore]
    public bool IsBanner => SlotType.Equals("banner", StringComparison.OrdinalIgnoreCase) || SlotType == "1";

    /// <summary>
    /// AttemptDate is the time of this call, not one from the item. The line item's id serves as
    /// AdGroupId too, and Network stays empty.
    /// </summary>
    internal static AdImpressionDetails Of(LineItem item) =>
        new()
        {
            ImpressionId = item.ImpressionId,
            SlotName = item.AdSlotName,
            SlotType = $"{item.Type}",
            CreativeType = $"{item.CreativeType}",
            LineItemId = item.LineItemId.ToString(CultureInfo.InvariantCulture),
            CreativeId = item.CreativeId.ToString(CultureInfo.InvariantCulture),
            ProviderId = item.ProviderId,
            AttemptDate = TimeUtil.Clock.GetUtcNow().ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture),
            AdGroupId = item.LineItemId.ToString(CultureInfo.InvariantCulture),
        };
}
