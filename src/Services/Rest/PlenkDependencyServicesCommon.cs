using Brisko.Core;
using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Protection;

namespace Brisko.Plenk.Services.Common;

public sealed class PlenkDependencyServicesCommon
    : Core.Plenk.Dependency<PlenkDependencyCoreNet, PlenkDependencyCorePlatform, PlenkDependencyCoreUtil>
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(_ => BriskoServicesEnvironment.Production);
        plenkBuilder.SetFactory(kit =>
            new ServicesSettings.Builder
            {
                BriskoAppId = kit.Get<PlenkSettings>().AppId,
                BriskoNetworkAppId = kit.Get<PlenkSettings>().NetworkAppId,
                ThreadDispatcher = kit.Get<ThreadDispatcherBase>(),
                BriskoServicesEnvironment = kit.Get<BriskoServicesEnvironment>(),
            }.Build()
        );
        plenkBuilder.SetFactory<ServiceClientBase>(kit => new ServiceClient(
            kit.Get<WebClientBase>(),
            kit.Get<ServicesSettings>(),
            kit.Get<DeviceInfoBase>()
        ));
        plenkBuilder.SetFactory(kit =>
        {
            var keyFile = new SecretKeyFile(kit.Get<DeviceInfoBase>().PersistentDataPath);
            return new ProtectedText(keyFile.ReadOrCreate, keyFile.ReadFormer);
        });
        plenkBuilder.SetFactory<JwtLoginProviderBase>(kit => new JwtLoginProvider(kit.Get<ServiceClientBase>()));
    }
}
