/*
 * Gets the categories of abuse reports for a locale and posts a finished report, both through the
 * requests of HqxClient.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class ReportingService(IQSRService service) : HqxClient(service), IReportingService
{
    public Task<ServiceClientResult<Dictionary<string, string>>> FetchCategories(string localeCode) =>
        Get<Dictionary<string, string>>("abuse_reports/categories", [("locale", localeCode)]);

    /// <summary>
    /// The report itself is the body; the SentReport beside it is a summary. Its subject joins
    /// three ids with spaces, and a null id leaves just its space. Null Categories give an empty
    /// text.
    /// </summary>
    public Task<ServiceClientResult<EmptyResponse>> PostReport(CreateReportParams report) =>
        Post<EmptyResponse>(
            "abuse_reports",
            report,
            with: MustArrive(
                new SentReport(
                    report.ReportedVrid,
                    report.Service,
                    report.Reason,
                    $"{report.ConversationId} {report.MessageId} {report.GuildId}",
                    string.Join(',', report.Categories?.Keys ?? Enumerable.Empty<string>())
                ),
                isPrivate: true
            )
        );
}
