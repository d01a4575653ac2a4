/*
 * Builds the reports on rewarded ads: the offer, the activity, the check of the reward and the
 * credit. Those that have a line item let Make add its fields; those about a credit name the slot
 * themselves. An unavailable ad and a failed check are sent at once, while the others wait for the
 * next batch.
 */
namespace Brisko.Ads.Engine;

/// <summary>What is told of ads that give something.</summary>
internal static class RewardReports
{
    /// <param name="type">"prompted", "prompt_accept", "surfaced" or "surface_click".</param>
    public static void ReportOffer(this IReportService reports, string type, LineItem item, string surfaceName) =>
        reports.Report(ReportEvent.Make(type, new() { ["surfaceName"] = surfaceName }, item));

    public static void ReportUnavailable(
        this IReportService reports,
        AdControllerParameters slot,
        AdSlot? result,
        FailedAdCauses cause
    )
    {
        // Set first, so that the slot's name and the cause given by the caller stay when the
        // server's fields are merged.
        var fields = new Dictionary<string, object?>
        {
            ["adSlotName"] = slot.SlotName,
            ["cause"] = LoadReports.Upper(cause),
        };
        // With a null result, the report has just the slot's name, the cause, the time and the
        // type. Otherwise the fields of its ad come in, if it has one, and the server's message
        // and request ID.
        ReportEvent.AddSlotFields(fields, result, includeCreativeSpecifics: true);
        reports.Report(ReportEvent.Make("unavailable", fields), shouldFlush: true);
    }

    /// <summary>
    /// The empty brackets make a new dictionary for each call, which Make then fills from the line
    /// item; a shared one would be written to by each report.
    /// </summary>
    public static void ReportActivityStarted(this IReportService reports, LineItem item) =>
        reports.Report(ReportEvent.Make("activity_started", [], item));

    public static void ReportActivityClientComplete(this IReportService reports, LineItem item) =>
        reports.Report(ReportEvent.Make("activity_client_complete", [], item));

    /// <summary>The player was asked whether he leaves before the reward is his.</summary>
    public static void ReportActivityCancelDialog(
        this IReportService reports,
        LineItem item,
        long seconds,
        bool isConfirmed
    ) =>
        reports.Report(
            ReportEvent.Make(
                "activity_cancel_dialog",
                new() { ["duration"] = seconds, ["confirmed"] = isConfirmed ? 1 : 0 },
                item
            )
        );

    /// <param name="step">"started", "success" or "failed".</param>
    public static void ReportActivityRewardValidation(this IReportService reports, string step, Credit credit) =>
        reports.Report(
            ReportEvent.Make(
                $"activity_reward_validation_{step}",
                new() { ["adSlotName"] = credit.SlotName, ["impressionId"] = credit.ImpressionId }
            ),
            shouldFlush: step == "failed"
        );

    /// <summary>
    /// "retryLimit" tells whether the limit is reached, not how high it is; the count stands in
    /// "notifyCount". A third notice that reaches the limit gives 3 and true.
    /// </summary>
    public static void ReportIncentivizedCreditNotify(
        this IReportService reports,
        UniDravCredit credit,
        bool isLimitReached
    ) =>
        reports.Report(
            ReportEvent.Make(
                "incentivizedCreditNotify",
                new()
                {
                    ["adSlotName"] = credit.SlotName,
                    ["notifyCount"] = credit.NotificationCount,
                    ["retryLimit"] = isLimitReached,
                    ["hasDelegate"] = true,
                }
            )
        );

    /// <summary>
    /// A credit has no line item here, so creative, request and slot type aren't told; the
    /// impression ID is what ties this report to the ad.
    /// </summary>
    public static void ReportIncentivizedCreditProcessed(this IReportService reports, Credit credit) =>
        reports.Report(
            ReportEvent.Make(
                "incentivizedCreditProcessed",
                new()
                {
                    ["adSlotName"] = credit.SlotName,
                    ["impressionId"] = credit.ImpressionId,
                    ["surfaceName"] = credit.SurfaceName,
                }
            )
        );
}
