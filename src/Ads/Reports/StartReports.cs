/*
 * Builds the named events that tell of the engine's start and of consent, and hands each to the
 * given IReportService. The methods are extensions without state: each packs its arguments into a
 * fresh dictionary, wraps it with ReportEvent.Make and calls Report once. Event names and keys go
 * out as written here, so renaming one changes the reported data. The consent events also ask for
 * a flush, while the others leave that to Report's default.
 */
namespace Brisko.Ads.Engine;

/// <summary>What is told of the start.</summary>
internal static class StartReports
{
    /// <summary>
    /// Type goes through string interpolation, so the report carries its text form and not the
    /// value itself.
    /// </summary>
    public static void ReportInitializedConfig(
        this IReportService reports,
        InitializationConfiguration configuration,
        string mediator
    ) =>
        reports.Report(
            ReportEvent.Make(
                "initializedConfig",
                new()
                {
                    ["sdk.mediator"] = mediator,
                    ["sdk.version"] = DRAVManager.SdkVersion,
                    ["implementation"] = $"{configuration.Type}",
                    ["configuration"] = configuration.Name,
                }
            )
        );

    public static void ReportInitialized(this IReportService reports, string mediator, string appVersion) =>
        reports.Report(
            ReportEvent.Make(
                "initialized",
                new()
                {
                    ["sdk.mediator"] = mediator,
                    ["sdk.version"] = DRAVManager.SdkVersion,
                    ["app.version"] = appVersion,
                    ["gdpr.status"] = 0,
                }
            )
        );

    /// <param name="experiments">As "name:variant;name:variant".</param>
    public static void ReportInitializedDetails(this IReportService reports, string device, string experiments) =>
        reports.Report(
            ReportEvent.Make(
                "initializedDetails",
                new() { ["device.make.model"] = device, ["drav.experiment"] = experiments }
            )
        );

    public static void ReportConsent(this IReportService reports, string controllerId, string userInteraction) =>
        reports.Report(
            ReportEvent.Make(
                "cmp_ad_consent",
                new() { ["controllerId"] = controllerId, ["userInteraction"] = userInteraction }
            ),
            shouldFlush: true
        );

    /// <summary>
    /// The caller measures the time. A start of 1.5 seconds must come in as 1500, since the number
    /// is passed on unconverted.
    /// </summary>
    public static void ReportConsentPlatform(
        this IReportService reports,
        bool shouldCollectConsent,
        long milliseconds
    ) =>
        reports.Report(
            ReportEvent.Make(
                "cmp_ad_consent_init",
                new() { ["shouldCollectConsent"] = shouldCollectConsent, ["initializationTime"] = milliseconds }
            ),
            shouldFlush: true
        );
}
