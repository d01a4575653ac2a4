/*
 * Builds the reports on the way to an ad: the server's selection, the attempts at single line
 * items, and the ad that is loaded, failed or discarded at the end. Each method fills a dictionary
 * and has ReportEvent.Make add time, type and, if there is a line item, its fields. None of them
 * asks for a flush, so they wait for the next batch. Lower and Upper also spell enum values for
 * the other reports.
 */
using System.Globalization;
using Fields = System.Collections.Generic.Dictionary<string, object?>;

namespace Brisko.Ads.Engine;

/// <summary>What is told of the search for an ad.</summary>
internal static class LoadReports
{
    /// <summary>The game's own ads come from no other.</summary>
    internal const string HouseNetwork = "house";

    /// <summary>
    /// The one duration stands for the whole and for the selection: 120 gives 120 in both
    /// "durationMs" and "selectAdsMs", with 0 for the other steps.
    /// </summary>
    public static void ReportSelectAdsCompleted(
        this IReportService reports,
        string slotName,
        string requestId,
        long milliseconds
    ) => reports.Report(ReportEvent.Make("selectAdsCompleted", FieldsOf(slotName, requestId, milliseconds)));

    public static void ReportSelectAdsFailed(
        this IReportService reports,
        string slotName,
        string requestId,
        long milliseconds,
        string error
    )
    {
        var fields = FieldsOf(slotName, requestId, milliseconds);
        // One text fills both keys, since there is no separate code for the cause.
        fields["cause"] = fields["message"] = error;
        reports.Report(ReportEvent.Make("selectAdsFailed", fields));
    }

    /// <param name="bannerSize">In one number; 0 for a whole screen.</param>
    public static void ReportLoadAd(
        this IReportService reports,
        AdControllerParameters slot,
        string requestId,
        bool isPrecache,
        long bannerSize
    )
    {
        // There is no line item yet at this point, so the slot's name and type are taken from its
        // parameters.
        var fields = new Fields
        {
            ["adSlotName"] = slot.SlotName,
            ["adSlotType"] = Lower(slot.SlotType),
            ["requestId"] = requestId,
            ["isPrecache"] = isPrecache,
        };
        // For a whole screen the key is left out instead of being sent as 0.
        if (bannerSize > 0)
            fields["bannerSize"] = bannerSize;
        reports.Report(ReportEvent.Make("loadAd", fields));
    }

    public static void ReportLoadLineItem(this IReportService reports, LineItem item, long startMs, int attempted) =>
        reports.Report(
            ReportEvent.Make("loadLineItem", new() { ["startMs"] = startMs, ["lineItemsAttempted"] = attempted }, item)
        );

    /// <summary>
    /// The line item goes to Make, which adds its IDs; the cause goes out as the enum's name in
    /// capitals.
    /// </summary>
    public static void ReportFailedLoadLineItem(
        this IReportService reports,
        LineItem item,
        long loadCreativeMs,
        FailedLoadLineItemCauses cause,
        string message
    ) =>
        reports.Report(
            ReportEvent.Make(
                "failedLoadLineItem",
                new()
                {
                    ["loadCreativeMs"] = loadCreativeMs,
                    ["message"] = message,
                    ["cause"] = Upper(cause),
                },
                item
            )
        );

    /// <param name="bannerSize">In one number; 0 for a whole screen.</param>
    public static void ReportLoadedAd(
        this IReportService reports,
        LoadedAd ad,
        long loadMs,
        long loadCreativeMs,
        int attempted,
        DisplayStates displayState,
        long bannerSize
    )
    {
        // Two reports follow each other, each with a dictionary of its own. Make writes the type
        // into the dictionary it gets and the event keeps it, so a shared one would turn the first
        // report, perhaps still in the queue, into the second.
        reports.Report(
            ReportEvent.Make(
                "loadedAd",
                new()
                {
                    ["isPrecache"] = ad.IsPrecached,
                    ["isReuse"] = false,
                    ["loadMs"] = loadMs,
                    ["loadCreativeMs"] = loadCreativeMs,
                    ["lineItemsAttempted"] = attempted,
                    ["displayState"] = Lower(displayState),
                },
                ad.Item
            )
        );
        // "requestId" is set here, so it is there even when empty; Make would leave an empty one
        // out. Revenue goes as text: G17 has enough digits to read a double back unchanged, and
        // the invariant culture keeps the point, so a half is "0.5" in each locale.
        var details = new Fields
        {
            ["requestId"] = ad.Item.RequestId,
            ["networkRequestId"] = "",
            ["networkType"] = HouseNetwork,
            ["networkLineItemId"] = "",
            ["revenue"] = ad.Item.Revenue.ToString("G17", CultureInfo.InvariantCulture),
        };
        if (bannerSize > 0)
            details["bannerSize"] = bannerSize;
        reports.Report(ReportEvent.Make("loadedAdDetails", details, ad.Item));
    }

    public static void ReportFailedLoadAd(
        this IReportService reports,
        AdControllerParameters slot,
        AdSlot? result,
        bool isPrecache,
        long loadMs,
        LoadFailure failure,
        int attempted,
        DisplayStates displayState
    )
    {
        // What is set here wins, because AddSlotFields fills in missing keys and replaces none:
        // the failure's message stays, even an empty one, whatever the server said.
        var fields = new Fields
        {
            ["adSlotName"] = slot.SlotName,
            ["adSlotType"] = Lower(slot.SlotType),
            ["isPrecache"] = isPrecache,
            ["loadMs"] = loadMs,
            ["cause"] = Upper(failure.Cause),
            ["message"] = failure.Message,
            ["lineItemsAttempted"] = attempted,
            ["displayState"] = Lower(displayState),
        };
        // Adds nothing when the server gave no result.
        ReportEvent.AddSlotFields(fields, result, includeCreativeSpecifics: true);
        // No line item is passed, as AddSlotFields has already brought in the fields of the slot's
        // ad.
        reports.Report(ReportEvent.Make("failedLoadAd", fields));
    }

    public static void ReportDiscardedAd(
        this IReportService reports,
        LineItem item,
        long cachedMs,
        DiscardCauses cause
    ) =>
        reports.Report(
            ReportEvent.Make("discardedAd", new() { ["cachedMs"] = cachedMs, ["cause"] = Upper(cause) }, item)
        );

    /// <summary>
    /// The invariant culture matters: under a Turkish one, "I" would become a dotless letter. Words
    /// aren't parted, so FailedToLoad gives "failedtoload", and renaming an enum member changes
    /// what the server reads.
    /// </summary>
    internal static string Lower(Enum value) => $"{value}".ToLowerInvariant();

    internal static string Upper(Enum value) => $"{value}".ToUpperInvariant();

    // Asking is one step here.
    private static Fields FieldsOf(string slotName, string requestId, long milliseconds) =>
        new()
        {
            ["adSlotNames"] = slotName,
            ["requestId"] = requestId,
            ["slotCount"] = 1,
            ["durationMs"] = milliseconds,
            ["selectAdsMs"] = milliseconds,
            ["authMs"] = 0,
            ["prepareSelectAdsMs"] = 0,
        };
}
