/*
 * Holds the fields of one report and fills them from a line item or a slot. Make merges the item's
 * fields into the caller's and then stamps time and type. The dictionary passed in is changed and
 * kept, not copied, so each report needs a new one.
 */
using Brisko.Core.Util;

namespace Brisko.Ads.Engine;

/// <summary>Something that has become of an ad, as the ad server hears it.</summary>
public sealed record ReportEvent(Dictionary<string, object?> Fields)
{
    /// <param name="item">The ad, if it is about one.</param>
    public static ReportEvent Make(string type, Dictionary<string, object?> fields, LineItem? item = null)
    {
        // These fill gaps alone, whereas the two assignments below replace a "timestamp" or "type"
        // that the caller has set.
        AddLineItemFields(fields, item, includeCreativeSpecifics: true);
        fields["timestamp"] = TimeUtil.Clock.GetUtcNow().ToUnixTimeMilliseconds();
        fields["type"] = type;
        return new(fields);
    }

    /// <summary>Keeps what is there already.</summary>
    public static void AddLineItemFields(
        Dictionary<string, object?> fields,
        LineItem? item,
        bool includeCreativeSpecifics
    )
    {
        if (item is null)
            return;
        AddText(fields, "adSlotName", item.AdSlotName);
        AddText(fields, "impressionId", item.ImpressionId);
        AddText(fields, "requestId", item.RequestId);
        if (includeCreativeSpecifics)
        {
            AddText(fields, "providerId", item.ProviderId);
            AddText(fields, "activityId", item.IncentivizedActivityId);
            // An ID of 0 means none, so the key stays out.
            if (item.CreativeId != 0)
                fields.TryAdd("creativeId", item.CreativeId);
            fields.TryAdd("creativeType", $"{item.CreativeType}".ToUpperInvariant());
            if (item.LineItemId != 0)
                fields.TryAdd("lineItemId", item.LineItemId);
        }
        fields.TryAdd("adSlotType", $"{item.Type}".ToLowerInvariant());
    }

    /// <summary>What the ad server said about a slot.</summary>
    public static void AddSlotFields(Dictionary<string, object?> fields, AdSlot? slot, bool includeCreativeSpecifics)
    {
        if (slot is null)
            return;
        // The ad comes before the slot, so its values win: with request "a" in the ad and "b" in
        // the slot, "a" is reported.
        AddLineItemFields(fields, slot.Ad, includeCreativeSpecifics);
        AddText(fields, "adSlotName", slot.AdSlotName);
        AddText(fields, "message", slot.ErrorMessage);
        AddText(fields, "requestId", slot.RequestId);
    }

    private static void AddText(Dictionary<string, object?> fields, string key, string value)
    {
        // An empty text leaves the key free for a later source: an ad without a request ID lets
        // the slot's own come in.
        if (value != "")
            fields.TryAdd(key, value);
    }
}
