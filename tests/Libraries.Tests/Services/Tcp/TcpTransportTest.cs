/*
 * Tests the TCP transport against a listener on the loopback address, which plays the server. The
 * constructor starts the listener, each test connects the transport to Port, and Dispose closes
 * both. The transport tells failures in its results instead of throwing, so the tests look at
 * IsSuccessful, BytesRead and ErrorInfo.
 */
using System.Net;
using System.Net.Sockets;
using Brisko.Core.Net;

namespace Lexaloo.Tests.Services;

public sealed class TcpTransportTest : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free port, so Port has its real number only after Start.
    /// </summary>
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly TransportBase _transport = new TcpTransportFactory(new()).CreateTransport();

    public TcpTransportTest() => _listener.Start();

    private int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    public void Dispose()
    {
        _transport.Dispose();
        _listener.Dispose();
    }

    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("localhost")]
    public async Task Text_goes_out_as_utf_8_and_bytes_come_in(string host)
    {
        Assert.True((await _transport.Connect(host, Port)).IsSuccessful);
        using var peer = await _listener.AcceptSocketAsync();
        var buffer = new byte[16];

        Assert.True((await _transport.Write("aé")).IsSuccessful);
        // Three bytes for two letters: "a" takes one and "é" two in UTF-8.
        Assert.Equal(3, await peer.ReceiveAsync(buffer));
        Assert.Equal("aé"u8, buffer.AsSpan(0, 3));

        await peer.SendAsync("hello"u8.ToArray());
        // Read returns with the 5 bytes that came and does not wait until the 16 of the buffer are
        // full.
        Assert.Equal(5, (await _transport.Read(buffer)).BytesRead);
        Assert.Equal("hello"u8, buffer.AsSpan(0, 5));

        // An orderly end by the peer is no error: Read succeeds with 0 bytes, and callers must
        // take that as the end.
        peer.Shutdown(SocketShutdown.Both);
        var end = await _transport.Read(buffer);
        Assert.True(end.IsSuccessful);
        Assert.Equal(0, end.BytesRead);
    }

    [Fact]
    public async Task Whatever_fails_is_told_in_the_result()
    {
        using var nobody = new ClosedPort();

        var refused = await _transport.Connect("127.0.0.1", nobody.Port);

        Assert.Equal($"Error connecting to 127.0.0.1:{nobody.Port}", refused.ErrorInfo?.Message);
        Assert.IsType<SocketException>(refused.ErrorInfo?.Exception);
        // Without a connection, reading and writing fail in the result too, and so does a port
        // number out of range.
        Assert.False((await _transport.Read(new byte[1])).IsSuccessful);
        Assert.False((await _transport.Write("a")).IsSuccessful);
        Assert.False((await _transport.Connect("127.0.0.1", -1)).IsSuccessful);
    }

    [Fact]
    public async Task A_disposed_transport_ends_what_is_under_way_and_refuses_the_rest()
    {
        await _transport.Connect("127.0.0.1", Port);
        // The peer sends nothing, so this read is still waiting when Dispose comes and has to be
        // ended by it, with 0 bytes.
        var read = _transport.Read(new byte[1]);

        _transport.Dispose();
        // Disposing must be repeatable: the test class disposes the same transport once more at
        // its end.
        _transport.Dispose();

        Assert.Equal(0, (await read).BytesRead);
        Assert.False(_transport.Connected);
        Assert.Equal("TcpTransport is disposed", (await _transport.Write("a")).ErrorInfo?.Message);
    }
}
