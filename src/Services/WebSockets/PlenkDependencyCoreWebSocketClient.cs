/*
 * Registers WebSocketFactory under WebSocketFactoryBase, for an app with websockets.
 */
namespace Brisko.Core.Net;

public sealed class PlenkDependencyCoreWebSocketClient : Plenk.Dependency
{
    public override void Init(Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<WebSocketFactoryBase>(_ => new WebSocketFactory());
}
