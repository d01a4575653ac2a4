/*
 * Registers MediaService under its base type. It needs nothing from the container, so the factory
 * ignores its argument.
 */
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Media;

public sealed class PlenkDependencyServicesMedia : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<MediaServiceBase>(_ => new MediaService());
}
