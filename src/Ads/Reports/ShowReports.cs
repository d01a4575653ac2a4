/*
 * Builds the reports from the attempt to show an ad to its end: display, impression, quartiles,
 * clicks, times in the background and dismissal, and a banner's rotation. ReportImpression and
 * ReportFailedAd make several reports of one event and flush each; the others wait for the next
 * batch. The values given here go in first, and those of the line item or slot fill what is
 * missing.
 */
using static Brisko.Ads.Engine.LoadReports;
using Fields = System.Collections.Generic.Dictionary<string, object?>;

namespace Brisko.Ads.Engine;

/// <summary>What is told of an ad that the player was to see.</summary>
internal static class ShowReports
{
    /// <summary>
    /// The line item isn't passed to Make, so no more than its two IDs are told. Without one they
    /// are "" and 0, and both keys are still there, unlike in reports where Make leaves empty IDs
    /// out.
    /// </summary>
    public static void ReportAttemptAd(
        this IReportService reports,
        AdControllerParameters slot,
        LineItem? item,
        LoadStates loadState,
        int rotationCount = 0
    ) =>
        reports.Report(
            ReportEvent.Make(
                "attemptAd",
                new()
                {
                    ["adSlotName"] = slot.SlotName,
                    ["adSlotType"] = Lower(slot.SlotType),
                    ["loadState"] = Lower(loadState),
                    ["rotationCount"] = rotationCount,
                    ["impressionId"] = item?.ImpressionId ?? "",
                    ["creativeId"] = item?.CreativeId ?? 0,
                }
            )
        );

    /// <summary>The place for a whole screen opens.</summary>
    public static void ReportShowLineItem(this IReportService reports, LineItem item, long startMs) =>
        reports.Report(ReportEvent.Make("showLineItem", new() { ["startMs"] = startMs }, item));

    /// <summary>
    /// The line item goes to Make, so the display can be matched with its impression by the
    /// impression ID.
    /// </summary>
    public static void ReportDisplayedAd(
        this IReportService reports,
        LineItem item,
        long attemptMs,
        long showCreativeMs,
        int rotationCount = 0
    ) =>
        reports.Report(
            ReportEvent.Make(
                "displayedAd",
                new()
                {
                    ["attemptMs"] = attemptMs,
                    ["showCreativeMs"] = showCreativeMs,
                    ["rotationCount"] = rotationCount,
                },
                item
            )
        );

    /// <param name="cachedMs">For how long the ad had waited.</param>
    public static void ReportImpression(
        this IReportService reports,
        LineItem item,
        string networkType,
        string surfaceName,
        long cachedMs
    )
    {
        // One impression gives three reports, or four when a surface is named, and then a single
        // ping of the tracking URLs.
        Add("impression", new() { ["networkType"] = networkType, ["cachedMs"] = cachedMs });
        if (surfaceName != "")
            Add(
                "impression_surfaced",
                new()
                {
                    ["networkType"] = networkType,
                    ["surfaceName"] = surfaceName,
                    ["cachedMs"] = cachedMs,
                }
            );
        // CPM is the price of a thousand views, so one view earns a thousandth of it: 2.5 gives
        // 0.0025.
        Add(
            "impression_details",
            new()
            {
                ["networkType"] = networkType,
                ["revenue"] = item.CPM / 1000,
                ["cachedMs"] = cachedMs,
            }
        );
        // Keys with a colon hold joined values: creative 12 and line item 34 give "12:34:", and
        // the country behind the precision stays empty. This report doesn't go through Add, so the
        // line item's other fields aren't merged into it.
        var revenue = new Fields
        {
            ["impressionId"] = item.ImpressionId,
            ["adGroupId:adGroupName"] = $"{item.CreativeId}:{item.LineItemId}:",
            ["precision:country"] = $"{AdRevenueDetails.Of(item).Precision}:",
            ["networkName:adUnitFormat"] = networkType,
        };
        // Taken from the item's Revenue, not from CPM as above, and left out unless it is above 0.
        if (item.Revenue > 0)
            revenue["revenue"] = item.Revenue;
        reports.Report(ReportEvent.Make("impression_ilrd", revenue), shouldFlush: true);
        // Once, though there are several reports: each counts as a view there.
        reports.PingTrackingUrls(item);

        // Each call needs a new dictionary, since the event keeps the one it gets.
        void Add(string type, Fields fields) => reports.Report(ReportEvent.Make(type, fields, item), shouldFlush: true);
    }

    /// <summary>
    /// Sends two reports, and a third when the ad server had no ad to give. The result may be null,
    /// or have no ad.
    /// </summary>
    public static void ReportFailedAd(
        this IReportService reports,
        AdControllerParameters slot,
        AdSlot? result,
        string surfaceName,
        long attemptMs,
        FailedAdCauses cause,
        string message,
        int rotationCount = 0
    )
    {
        // "message" and "surfaceName" are set even when empty. As the merge below replaces
        // nothing, the server's own error message doesn't get in here.
        var fields = new Fields
        {
            ["adSlotName"] = slot.SlotName,
            ["adSlotType"] = Lower(slot.SlotType),
            ["surfaceName"] = surfaceName,
            ["attemptMs"] = attemptMs,
            ["rotationCount"] = rotationCount,
            ["cause"] = Upper(cause),
            ["message"] = message,
        };
        ReportEvent.AddSlotFields(fields, result, includeCreativeSpecifics: true);
        reports.Report(ReportEvent.Make("failedAd", fields), shouldFlush: true);
        // Starts from a new dictionary, because the event before still holds the first one.
        // Without an ad, the IDs are "" and 0.
        reports.Report(
            ReportEvent.Make(
                "failedAdDetails",
                new()
                {
                    ["impressionId"] = result?.Ad?.ImpressionId ?? "",
                    ["networkRequestId"] = "",
                    ["networkType"] = HouseNetwork,
                    ["creativeId"] = result?.Ad?.CreativeId ?? 0,
                }
            ),
            shouldFlush: true
        );
        // The impression ID falls back to the request ID, then to "", but for null alone: an empty
        // one stays empty. The bitmask is filled up with zeros on the right to 40 characters:
        // "101" gets 37 of them, a missing one becomes 40 zeros, and a longer one isn't cut.
        if (cause == FailedAdCauses.Unfulfilled)
            reports.Report(
                ReportEvent.Make(
                    "unfulfilled",
                    new()
                    {
                        ["adSlotName"] = slot.SlotName,
                        ["impressionId"] = result?.Ad?.ImpressionId ?? result?.RequestId ?? "",
                        ["unfulfilledCause"] = (result?.ServerUnfulfilledBitmask ?? "").PadRight(40, '0'),
                    }
                ),
                shouldFlush: true
            );
    }

    /// <summary>
    /// Tells of the slot alone, with no line item to merge.
    /// </summary>
    public static void ReportSkippedAd(this IReportService reports, AdControllerParameters slot) =>
        reports.Report(
            ReportEvent.Make(
                "skippedAd",
                new() { ["adSlotName"] = slot.SlotName, ["adSlotType"] = Lower(slot.SlotType) }
            )
        );

    /// <summary>The next banner comes after a while.</summary>
    /// <param name="pauseMs">For how long none had been seen.</param>
    public static void ReportEnableRotation(this IReportService reports, string slot, int startCount, double pauseMs) =>
        reports.Report(
            ReportEvent.Make(
                "enableRotation",
                new()
                {
                    ["adSlotName"] = slot,
                    ["startCount"] = startCount,
                    ["pauseMs"] = pauseMs,
                }
            )
        );

    /// <summary>Something covers the ad.</summary>
    public static void ReportBackgroundedAd(
        this IReportService reports,
        LineItem item,
        DisplayStates display,
        long displayMs
    ) =>
        reports.Report(
            ReportEvent.Make(
                "backgroundedAd",
                new()
                {
                    ["displayState"] = Lower(display),
                    ["loadMs"] = 0L,
                    ["displayMs"] = displayMs,
                    ["backgroundMs"] = displayMs,
                },
                item
            )
        );

    /// <summary>The player looks at it again.</summary>
    public static void ReportResumedAd(
        this IReportService reports,
        LineItem item,
        DisplayStates display,
        long backgroundMs
    ) =>
        reports.Report(
            ReportEvent.Make(
                "resumedAd",
                new()
                {
                    ["displayState"] = Lower(display),
                    ["cancelled"] = false,
                    ["backgroundMs"] = backgroundMs,
                },
                item
            )
        );

    public static void ReportDismissedAd(this IReportService reports, LineItem item, long displayMs) =>
        reports.Report(ReportEvent.Make("dismissedAd", new() { ["displayMs"] = displayMs }, item));

    /// <summary>
    /// The address is the line item's RedirectUrl, whatever the page the player lands on.
    /// </summary>
    public static void ReportClick(this IReportService reports, LineItem item) =>
        reports.Report(ReportEvent.Make("click", new() { ["url"] = item.RedirectUrl }, item));

    /// <param name="quartile">From 0, the start, to 4, the end.</param>
    public static void ReportQuartile(this IReportService reports, LineItem item, int quartile)
    {
        // The quartile is the index: 2 gives "midpoint". A number outside 0 to 4 throws an
        // IndexOutOfRangeException before a report is made.
        string[] types = ["start", "firstQuartile", "midpoint", "thirdQuartile", "complete"];
        reports.Report(ReportEvent.Make(types[quartile], [], item));
    }

    /// <summary>Of a banner's turns: that they begin, or why they end.</summary>
    public static void ReportRotation(
        this IReportService reports,
        string type,
        AdControllerParameters slot,
        AdSlot? result,
        Fields fields
    )
    {
        // Writes into the caller's dictionary, replacing a slot name in it, and the event then
        // keeps that dictionary; the caller has to pass a new one each time and leave it alone
        // afterwards.
        fields["adSlotName"] = slot.SlotName;
        // Fields that the caller has set win over what the server said of the slot.
        ReportEvent.AddSlotFields(fields, result, includeCreativeSpecifics: true);
        reports.Report(ReportEvent.Make(type, fields));
    }
}
