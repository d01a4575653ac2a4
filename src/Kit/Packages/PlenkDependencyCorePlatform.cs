namespace Brisko.Core.Platform;

public sealed class PlenkDependencyCorePlatform : Plenk.Dependency
{
    public override void Init(Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory(_ => new DeviceInfoBuilder().BuildCaching());
}
