using Brisko.Core.Platform;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Guilds;

public sealed class PlenkDependencyServicesGuilds : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory<GuildsNotifierBase>(static _ => new GuildsNotifierNoOp());
        plenkBuilder.SetFactory<GuildsServiceBase>(kit => new GuildsService(
            kit.Get<ServiceClientBase>(),
            kit.Get<DeviceInfoBase>()
        ));
    }
}
