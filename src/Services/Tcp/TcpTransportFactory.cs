namespace Brisko.Core.Net;

public sealed class TcpTransportFactory : TransportFactoryBase
{
    public override TransportBase CreateTransport() => new TcpTransport();
}
