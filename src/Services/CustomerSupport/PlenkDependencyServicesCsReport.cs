/*
 * Registers a factory that creates a CsReportService for CsReportServiceBase, using nothing from
 * the kit.
 */
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.CsReport;

public sealed class PlenkDependencyServicesCsReport : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<CsReportServiceBase>(_ => new CsReportService());
}
