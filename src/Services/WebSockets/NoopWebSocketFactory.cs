/*
 * Adds nothing to WebSocketFactoryBase; PlenkDependencyCoreWebSocket registers it.
 */
namespace Brisko.Core.Net;

public sealed class NoopWebSocketFactory : WebSocketFactoryBase;
