using System.Net;
using System.Net.Sockets;

namespace Lexaloo.Tests.Services;

/// <summary>
/// A port of this machine that refuses every connection, unless a server of the same test listens on it. It stays taken:
/// a free one the system gives to whoever comes next, however short the while between two servers.
/// </summary>
public sealed class ClosedPort : IDisposable
{
    private readonly Socket _socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);

    public ClosedPort() => _socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));

    public int Port => ((IPEndPoint)_socket.LocalEndPoint!).Port;

    /// <summary>With a slash at its end.</summary>
    public string Address => $"http://127.0.0.1:{Port}/";

    public void Dispose() => _socket.Dispose();
}
