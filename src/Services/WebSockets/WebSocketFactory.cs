/*
 * Adds nothing to WebSocketFactoryBase; PlenkDependencyCoreWebSocketClient registers it.
 */
namespace Brisko.Core.Net;

public sealed class WebSocketFactory : WebSocketFactoryBase;
