/*
 * Gives the abstract CsReportServiceBase a concrete class that can be created.
 */
namespace Brisko.Plenk.Services.CsReport;

public sealed class CsReportService : CsReportServiceBase;
