/*
 * Fetches the report categories that a player can choose from in a locale, and posts the finished
 * report.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IReportingService
{
    /// <returns>The texts by their ids.</returns>
    Task<ServiceClientResult<Dictionary<string, string>>> FetchCategories(string localeCode);

    Task<ServiceClientResult<EmptyResponse>> PostReport(CreateReportParams report);
}
