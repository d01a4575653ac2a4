using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Brisko.Core.Net;

/// <summary>The network without a way into it; an app also registers the package that has one.</summary>
public sealed class PlenkDependencyCoreNet : Plenk.Dependency<PlenkDependencyCoreTasks, PlenkDependencyCoreUtil>
{
    public override void Init(Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory<WebClientBase>(_ => new WebClientNoOp());
        plenkBuilder.SetFactory<TransportFactoryBase>(kit => new TcpTransportFactory(kit.Get<NetSettings>()));
        plenkBuilder.SetFactory(_ => new NetSettings());
        plenkBuilder.SetFactory<NetStatusBase>(kit => new NetStatus(
            kit.Get<WebClientBase>(),
            kit.Get<ThreadDispatcherBase>(),
            kit.Get<NetSettings>()
        ));
    }
}
