using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Identity;

public sealed class PlenkDependencyServicesIdentity : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(_ => ServiceEnvironment.Production);
        plenkBuilder.SetFactory<IdentityServiceBase>(kit => new IdentityService(
            kit.Get<ServiceClientBase>(),
            kit.Get<ServiceEnvironment>()
        ));
    }
}
