using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Lexaloo.Tests.Services;

/// <summary>Takes connections on a port of this machine, and gives each to the test to speak with.</summary>
public sealed class HubletServer : IDisposable
{
    private readonly ConcurrentQueue<Peer> _waiting = [];
    private readonly ConcurrentBag<Peer> _peers = [];
    private readonly ClosedPort _port = new();
    private TcpListener _listener;

    public HubletServer() => Restart();

    public int Port => _port.Port;

    public Peer? NextPeer() => _waiting.TryDequeue(out var peer) ? peer : null;

    /// <summary>Cuts every line and takes no more connections.</summary>
    public void Stop()
    {
        _listener.Dispose();
        foreach (var peer in _peers)
            peer.Dispose();
    }

    [MemberNotNull(nameof(_listener))]
    public void Restart()
    {
        _listener = new TcpListener(IPAddress.Loopback, Port);
        _listener.Start();
        _ = Listen(_listener);
    }

    public void Dispose()
    {
        Stop();
        _port.Dispose();
    }

    private async Task Listen(TcpListener from)
    {
        try
        {
            while (true)
            {
                var peer = new Peer(await from.AcceptSocketAsync());
                _peers.Add(peer);
                _waiting.Enqueue(peer);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // The server was stopped.
        }
    }

    public sealed class Peer(Socket socket) : IDisposable
    {
        private readonly byte[] _buffer = new byte[4096];
        private string _received = "";

        /// <returns>The client's next line; null while there is none.</returns>
        public string? NextLine()
        {
            Receive();
            var end = _received.IndexOf("\r\n", StringComparison.Ordinal);
            if (end < 0)
                return null;
            var line = _received[..end];
            _received = _received[(end + 2)..];
            return line;
        }

        public void Send(string text) => Send(Encoding.UTF8.GetBytes(text));

        public void Send(ReadOnlySpan<byte> bytes) => socket.Send(bytes);

        /// <summary>For more than a connection holds: the client goes on while it takes the bytes.</summary>
        public void SendWhole(byte[] bytes, Action runClient)
        {
            var sending = socket.SendAsync(bytes);
            while (!sending.IsCompleted)
                runClient();
        }

        /// <returns>Whether the client has ended the connection.</returns>
        public bool IsLeft()
        {
            Receive();
            return socket.Poll(0, SelectMode.SelectRead) && socket.Available == 0;
        }

        public void Dispose() => socket.Dispose();

        private void Receive()
        {
            while (socket.Available > 0)
                _received += Encoding.UTF8.GetString(_buffer, 0, socket.Receive(_buffer));
        }
    }
}
