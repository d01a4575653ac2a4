namespace Brisko.Core.Net;

/// <summary>How the app's websockets are made. Nothing asks for one yet.</summary>
public abstract class WebSocketFactoryBase;
