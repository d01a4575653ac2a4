namespace Brisko.Core.Net;

public sealed class TcpTransportFactory(NetSettings settings) : TransportFactoryBase
{
    public override TransportBase CreateTransport() => new TcpTransport(settings);
}
