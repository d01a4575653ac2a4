/*
 * Registers a factory that builds EXVOService for whoever asks for EXVOServiceBase, taking the
 * client, settings and device info from the kit when it runs.
 */
using Brisko.Core.Platform;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.EXVO;

public sealed class PlenkDependencyServicesExvo
    : Core.Plenk.Dependency<PlenkDependencyCorePlatform, PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<EXVOServiceBase>(kit => new EXVOService(
            kit.Get<ServiceClientBase>(),
            kit.Get<ServicesSettings>(),
            kit.Get<DeviceInfoBase>()
        ));
}
