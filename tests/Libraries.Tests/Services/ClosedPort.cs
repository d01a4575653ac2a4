using System.Net;
using System.Net.Sockets;

namespace Lexaloo.Tests.Services;

/// <summary>
/// A port of this machine that refuses every connection. It stays taken: on a free one another test, or another run,
/// might begin to listen.
/// </summary>
public sealed class ClosedPort : IDisposable
{
    private readonly Socket _socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);

    /// <param name="port">0 for a free one.</param>
    public ClosedPort(int port = 0) => _socket.Bind(new IPEndPoint(IPAddress.Loopback, port));

    public int Port => ((IPEndPoint)_socket.LocalEndPoint!).Port;

    /// <summary>With a slash at its end.</summary>
    public string Address => $"http://127.0.0.1:{Port}/";

    public void Dispose() => _socket.Dispose();
}
