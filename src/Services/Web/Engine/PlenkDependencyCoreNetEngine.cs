/*
 * Registers a factory that builds an EngineWebClient as the WebClientBase, from the container's
 * settings and thread dispatcher.
 */
using Brisko.Core.Util;

namespace Brisko.Core.Net.Engine;

public sealed class PlenkDependencyCoreNetEngine : Plenk.Dependency<PlenkDependencyCoreUtil, PlenkDependencyCoreNet>
{
    public override void Init(Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<WebClientBase>(kit => new EngineWebClient(
            kit.Get<NetSettings>(),
            kit.Get<ThreadDispatcherBase>()
        ));
}
