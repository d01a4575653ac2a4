/*
 * Turns the answer to an ad request into slots with their line items. ToSlots reads the slots
 * first and then attaches the errors to them by name. Settings are layered: ReadSlot fills a
 * template from the slot, ReadLineItem copies it for each line item and adds that item's own
 * values, and the creative's overrides come last and win. At each layer a missing value keeps what
 * the layer before it gave. The small readers at the end accept the different shapes in which the
 * server sends a value.
 */
using Brisko.Core.QLogger;
using static Brisko.Core.Util.CollectionsUtil;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Brisko.Ads.Engine;

public static partial class AdEntityMapper
{
    /// <returns>By their names; null when the answer was no object.</returns>
    public static Dictionary<string, AdSlot>? ToSlots(SelectAdsResponse response)
    {
        // Null tells the caller that there was no object at all; an object without slots and
        // errors gives an empty dictionary.
        if (response.ResponseDictionary is not { } answer)
        {
            Log<AdSlot>.Info("AdEntityMapper From: response dictionary null");
            return null;
        }
        var slots = new Dictionary<string, AdSlot>();
        foreach (var members in GetListOrDefault<Members>(answer, "adSlots"))
        {
            var slot = ReadSlot(members, response.RequestId);
            // The first slot of a name is kept, and a later one is only logged.
            if (!slots.TryAdd(slot.AdSlotName, slot))
                Log<AdSlot>.Error("AdEntityMapper ParseAdSlots: Duplicate ad slot {0} found", slot.AdSlotName);
        }
        // Errors come after the slots, so that an error finds the slot it belongs to instead of
        // making an empty one that would block the real one.
        foreach (var error in GetListOrDefault<Members>(answer, "errors"))
            AddError(slots, error, response.RequestId);
        return slots;
    }

    public static Reward ToReward(Members reward) =>
        new(
            GetString(reward, "type", ""),
            GetString(reward, "value", ""),
            GetString(reward, "validity", ""),
            GetString(reward, "validitySignature", "")
        );

    /// <summary>
    /// Puts an error on its slot. Of several errors for one name the last one's texts remain.
    /// </summary>
    private static void AddError(Dictionary<string, AdSlot> slots, Members error, string requestId)
    {
        var name = GetString(error, "adSlotName", "");
        if (name == "")
        {
            Log<AdSlot>.Warn("AdEntityMapper ParseAdSlotErrors: ad slot name is empty");
            return;
        }
        // A slot that is named only among the errors still gets an entry, without line items from
        // the answer, so the caller can look up why it has no ad.
        if (!slots.TryGetValue(name, out var slot))
            slots.Add(name, slot = new AdSlot { AdSlotName = name, RequestId = requestId });
        slot.ErrorMessage = GetString(error, "description", "");
        slot.ServerUnfulfilledBitmask = GetString(error, "unfulfilledCause", "");
    }

    private static AdSlot ReadSlot(Members slot, string requestId)
    {
        var name = GetString(slot, "name", "");
        // This is no line item of its own but the template from which ReadLineItem copies, so what
        // is set here holds for the slot's items unless a creative overrides it. -1 stands for a
        // prestitial interval the server didn't send.
        var common = ReadSettings(
            slot,
            new()
            {
                AdSlotName = name,
                RequestId = requestId,
                PrestitialLoadInterval = GetInt(slot, "prestitialLoadInterval", -1),
            },
            "rotationInterval",
            "rotationCap"
        );
        return new()
        {
            AdSlotName = name,
            RequestId = requestId,
            ShouldRetryLoad = GetBool(slot, "shouldRetryLoad"),
            LoadTimeoutSeconds = GetInt(slot, "loadTimeoutSeconds"),
            LoadRetryDurationSeconds = GetInt(slot, "loadRetryDurationSeconds"),
            LoadRetryBackoffExponent = (float)GetDouble(slot, "loadRetryBackoffExponent"),
            Ads = GetListOrDefault<Members>(slot, "lineItems").ConvertAll(item => ReadLineItem(item, slot, common)),
        };
    }

    /// <summary>A creative may have settings of its own, whose names differ in part.</summary>
    private static LineItem ReadSettings(Members settings, LineItem item, string intervalName, string capName) =>
        item with
        {
            Type = GetString(settings, "type") is { } type ? ToEnum<AdSlotType>(type) : item.Type,
            RotationInterval = GetNested(settings, intervalName, item.RotationInterval, GetInt),
            RotationCap = GetNested(settings, capName, item.RotationCap, GetInt),
            CloseDelay = GetInt(settings, "interstitialCloseDelay", item.CloseDelay),
            LoadTimeout = GetInt(settings, "loadTimeout", item.LoadTimeout),
            ProviderTimeout = GetNested(settings, "providerTimeout", item.ProviderTimeout, GetInt),
            ToastDuration = GetNested(settings, "toastDuration", item.ToastDuration, GetInt),
            ClickThroughEnabled = GetNested(settings, "clickThroughEnabled", item.ClickThroughEnabled, GetBool),
            PrecacheTTL = GetNested(settings, "precacheTTL", item.PrecacheTTL, GetInt),
        };

    /// <summary>
    /// Joins three sources: the item's own members, its first creative and the slot's template.
    /// Without a creative an empty one is read, which leaves the defaults.
    /// </summary>
    private static LineItem ReadLineItem(Members members, Members slot, LineItem common)
    {
        // There is one creative for each.
        var creative = FirstOf(members, "creatives") ?? [];
        // RewardCreative is set before ReadReward is called, because that method asks the item
        // whether it is incentivized before it reads a credit.
        var item = ReadReward(slot, common with { RewardCreative = GetBool(creative, "incentivized") }) with
        {
            LineItemId = GetInt(members, "id"),
            ImpressionId = GetString(members, "impressionId", ""),
            ThirdPartyTargetingParam = ReadTargeting(members, "3pTargeting"),
            FirstPartyTargetingParam = ReadTargeting(members, "1pTargeting"),
            ImpressionCap = GetLong(members, "impressionCap"),
            EventCap = GetLong(members, "eventCap"),
            EventDailyCap = GetLong(members, "eventDailyCap"),
            Priority = GetInt(members, "priority"),
            CPM = GetDouble(members, "cpm"),
            CreativeId = GetInt(creative, "id"),
            CreativeType = ToEnum<AdCreativeType>(GetString(creative, "type")),
            RedirectUrl = GetString(creative, "redirect", ""),
            Duration = GetInt(creative, "duration", -1),
            ProviderId = GetString(creative, "providerId", ""),
            InternalFeaturesAccess = GetBool(creative, "internalFeaturesAccess"),
            CloseAdOnClickthrough = GetBool(creative, "closeAdOnClickthrough"),
            UseThirdPartyRefreshRate = GetBool(creative, "useThirdPartyRefreshRate"),
            AdContents = GetList<Members>(creative, "contents")?.ConvertAll(ReadContent),
            TrackingUrls = GetList<string>(creative, "trackingURLs"),
        };
        // The overrides are read last, with the plural names for rotation. If the slot has a close
        // delay of 5 and the overrides name none, 5 stays; if they say 8, it becomes 8.
        if (GetDictionary(creative, "adSlotOverrides") is { } overrides)
            item = ReadReward(overrides, ReadSettings(overrides, item, "rotationIntervals", "rotationCaps"));
        // ReadReward makes a new credit each time and leaves out the impression, so the id is set
        // only after the last call. Without a credit nothing is assigned.
        item.IncentivizedCredit?.ImpressionId = item.ImpressionId;
        return item;
    }

    /// <summary>
    /// Runs once for the slot and, if there are overrides, again for them. The second time, the
    /// credit, activity and reward already in the item serve as defaults, so overrides may name
    /// just a part of them.
    /// </summary>
    private static LineItem ReadReward(Members members, LineItem item)
    {
        // The texts are taken even when the item isn't incentivized; the credit and the reward are
        // not.
        if (FirstOf(members, "w2eLocalizationMaps") is { } texts)
            item = item with { IncentivizedLocalizations = TextsOf(texts) };
        if (!item.IsIncentivized)
            return item;
        var credit = item.IncentivizedCredit;
        var reward = FirstOf(members, "w2eRewards");
        // The credit is replaced as a whole, so a member added to it must also be carried over
        // here, or the overrides would lose it.
        return item with
        {
            IncentivizedCredit = new()
            {
                SlotName = GetString(members, "name", credit?.SlotName ?? ""),
                RewardClaim = GetString(members, "w2eRewardClaim", credit?.RewardClaim ?? ""),
                RewardClaimSignature = GetString(
                    members,
                    "w2eRewardClaimSignature",
                    credit?.RewardClaimSignature ?? ""
                ),
                ProviderPayload = GetString(members, "w2eProviderPayload", credit?.ProviderPayload ?? ""),
                ProviderPayloadSignature = GetString(
                    members,
                    "w2eProviderPayloadSignature",
                    credit?.ProviderPayloadSignature ?? ""
                ),
            },
            IncentivizedActivityId = GetString(members, "w2eActivityId", item.IncentivizedActivityId),
            IncentivizedReward = reward is null ? item.IncentivizedReward : ToReward(reward),
        };
    }

    private static AdContent ReadContent(Members content)
    {
        // The type is needed before the payload can be finished: only a URL that starts with two
        // slashes gets "http:" in front, while other payloads stay as they came.
        var payloadType = ToEnum<AdContent.PayloadType>(GetString(content, "payloadType"));
        var payload = GetString(content, "payload", "");
        // Opacity comes in percent and is kept between 0 and 1: 40 gives 0.4, 250 gives 1, and a
        // missing one counts as 100. The integration code is looked for under two names, the plain
        // one first.
        return new()
        {
            Id = GetLong(content, "id"),
            SubType = GetString(content, "subtype", ""),
            PayloadDataType = payloadType,
            Payload =
                payloadType == AdContent.PayloadType.Url && payload.StartsWith("//", StringComparison.Ordinal)
                    ? $"http:{payload}"
                    : payload,
            PayloadBaseUrl = GetString(content, "payloadBaseUrl", ""),
            Bitrate = GetInt(content, "bitrate"),
            OfferText = GetString(content, "text", ""),
            OfferSubText = GetString(content, "subtext", ""),
            VideoProgressType = ToEnum<AdContent.ProgressType>(GetString(content, "videoProgressType")),
            ContentClass = ToEnum<AdContent.ContentClassType>(GetString(content, "class")),
            Vic = GetString(content, "vendorIntegrationCode") ?? GetString(content, "w2eVendorIntegrationCode", ""),
            ThirdPartyUserId = GetString(content, "thirdPartyUserId", ""),
            Opacity = Math.Clamp(GetInt(content, "opacity", 100), 0, 100) / 100f,
            Height = GetInt(content, "height"),
            Width = GetInt(content, "width"),
            SizeType = GetString(content, "sizeType", ""),
        };
    }

    /// <summary>
    /// Null means that the item has no such targeting. An empty result means that it was there but
    /// held no usable group.
    /// </summary>
    private static Dictionary<string, Dictionary<string, string>>? ReadTargeting(Members item, string key)
    {
        if (GetDictionary(item, key) is not { } groups)
            return null;
        var targeting = new Dictionary<string, Dictionary<string, string>>();
        foreach (var (name, group) in groups)
        {
            // One group of another kind is skipped with a warning, and the others are still read.
            if (group is Members members)
                targeting.Add(name, TextsOf(members));
            else
                Log<AdSlot>.Warn("AdEntityMapper CreateTargetingItems: null targeting value for key {0}", name);
        }
        return targeting;
    }

    /// <summary>
    /// Every key is kept, with an empty text where GetString falls back to its default.
    /// </summary>
    private static Dictionary<string, string> TextsOf(Members members) =>
        members.Keys.ToDictionary(static key => key, key => GetString(members, key, ""));

    /// <summary>
    /// Accepts a setting either plain or as a list whose first member holds it under "value", so 3
    /// and [{"value": 3}] both give 3. If that first member has no "value", the default counts.
    /// </summary>
    private static T GetNested<T>(Members members, string key, T defaultValue, Func<Members, string, T, T> read) =>
        FirstOf(members, key) is { } first ? read(first, "value", defaultValue) : read(members, key, defaultValue);

    /// <summary>
    /// Null both when there is no list and when it is empty.
    /// </summary>
    private static Members? FirstOf(Members members, string key) => GetList<Members>(members, key)?.FirstOrDefault();

    /// <summary>
    /// Case doesn't matter. A missing or unknown text gives the enum's zero value.
    /// </summary>
    private static T ToEnum<T>(string? text)
        where T : struct, Enum => Enum.TryParse<T>(text, ignoreCase: true, out var value) ? value : default;
}
