using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Protection;

namespace Brisko.Plenk.Services.Compliance;

public sealed class PlenkDependencyServicesCompliance : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory<ComplianceServiceBase>(kit => new ComplianceService(kit.Get<ServiceClientBase>()));
        plenkBuilder.SetFactory<CompliancePinCacheBase>(kit => new CompliancePinCache(
            kit.Get<PreferencesBase>(),
            kit.Get<ProtectedText>(),
            kit.Get<ComplianceServiceBase>(),
            kit.Get<ServiceClientBase>()
        ));
    }
}
