/*
 * Registers a factory that builds GraphService for GraphServiceBase from the ServicesSettings in
 * the kit.
 */
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Graph;

public sealed class PlenkDependencyServicesGraph : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<GraphServiceBase>(kit => new GraphService(kit.Get<ServicesSettings>()));
}
