namespace Brisko.Core.Net;

public abstract class TransportFactoryBase
{
    /// <returns>A transport that isn't connected yet.</returns>
    public abstract TransportBase CreateTransport();
}
