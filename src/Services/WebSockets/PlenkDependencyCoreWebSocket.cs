/*
 * Registers NoopWebSocketFactory under WebSocketFactoryBase, the same type that
 * PlenkDependencyCoreWebSocketClient registers a factory for.
 */
namespace Brisko.Core.Net;

/// <summary>An app without websockets.</summary>
public sealed class PlenkDependencyCoreWebSocket : Plenk.Dependency
{
    public override void Init(Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<WebSocketFactoryBase>(_ => new NoopWebSocketFactory());
}
