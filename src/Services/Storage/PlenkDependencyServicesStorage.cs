using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Storage;

public sealed class PlenkDependencyServicesStorage : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<StorageServiceBase>(kit => new StorageService(
            kit.Get<ServiceClientBase>(),
            kit.Get<ServicesSettings>()
        ));
}
