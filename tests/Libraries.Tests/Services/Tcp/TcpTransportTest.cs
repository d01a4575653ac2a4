using System.Net;
using System.Net.Sockets;
using Brisko.Core.Net;

namespace Lexaloo.Tests.Services;

public sealed class TcpTransportTest : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly TransportBase transport = new TcpTransportFactory().CreateTransport();

    public TcpTransportTest() => listener.Start();

    private int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Dispose()
    {
        transport.Dispose();
        listener.Dispose();
    }

    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("localhost")]
    public async Task Text_goes_out_as_utf_8_and_bytes_come_in(string host)
    {
        Assert.True((await transport.Connect(host, Port)).IsSuccessful);
        using var peer = await listener.AcceptSocketAsync();
        var buffer = new byte[16];

        Assert.True((await transport.Write("aé")).IsSuccessful);
        Assert.Equal(3, await peer.ReceiveAsync(buffer));
        Assert.Equal("aé"u8, buffer.AsSpan(0, 3));

        await peer.SendAsync("hello"u8.ToArray());
        Assert.Equal(5, (await transport.Read(buffer)).BytesRead);
        Assert.Equal("hello"u8, buffer.AsSpan(0, 5));

        peer.Shutdown(SocketShutdown.Both);
        var end = await transport.Read(buffer);
        Assert.True(end.IsSuccessful);
        Assert.Equal(0, end.BytesRead);
    }

    [Fact]
    public async Task Whatever_fails_is_told_in_the_result()
    {
        using var nobody = new ClosedPort();

        var refused = await transport.Connect("127.0.0.1", nobody.Port);

        Assert.Equal($"Error connecting to 127.0.0.1:{nobody.Port}", refused.ErrorInfo?.Message);
        Assert.IsType<SocketException>(refused.ErrorInfo?.Exception);
        Assert.False((await transport.Read(new byte[1])).IsSuccessful);
        Assert.False((await transport.Write("a")).IsSuccessful);
        Assert.False((await transport.Connect("127.0.0.1", -1)).IsSuccessful);
    }

    [Fact]
    public async Task A_disposed_transport_ends_what_is_under_way_and_refuses_the_rest()
    {
        await transport.Connect("127.0.0.1", Port);
        var read = transport.Read(new byte[1]);

        transport.Dispose();
        transport.Dispose();

        Assert.Equal(0, (await read).BytesRead);
        Assert.False(transport.Connected);
        Assert.Equal("TcpTransport is disposed", (await transport.Write("a")).ErrorInfo?.Message);
    }
}
