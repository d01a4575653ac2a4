using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Lexaloo.Tests.Services;

/// <summary>Takes connections on a port of this machine, and gives each to the test to speak with.</summary>
public sealed class HubletServer : IDisposable
{
    private readonly ConcurrentQueue<Peer> waiting = [];
    private readonly List<Peer> peers = [];
    private TcpListener listener = new(IPAddress.Loopback, 0);
    private ClosedPort? closed;

    public HubletServer()
    {
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = Listen(listener);
    }

    public int Port { get; }

    public Peer? NextPeer() => waiting.TryDequeue(out var peer) ? peer : null;

    /// <summary>Cuts every line and takes no more connections.</summary>
    public void Stop()
    {
        listener.Dispose();
        foreach (var peer in peers)
            peer.Dispose();
        closed ??= new ClosedPort(Port);
    }

    public void Restart()
    {
        closed?.Dispose();
        closed = null;
        listener = new TcpListener(IPAddress.Loopback, Port);
        listener.Start();
        _ = Listen(listener);
    }

    public void Dispose()
    {
        Stop();
        closed?.Dispose();
    }

    private async Task Listen(TcpListener from)
    {
        try
        {
            while (true)
            {
                var peer = new Peer(await from.AcceptSocketAsync());
                peers.Add(peer);
                waiting.Enqueue(peer);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // The server was stopped.
        }
    }

    public sealed class Peer(Socket socket) : IDisposable
    {
        private readonly byte[] buffer = new byte[4096];
        private string received = "";

        /// <returns>The client's next line; null while there is none.</returns>
        public string? NextLine()
        {
            Receive();
            var end = received.IndexOf("\r\n", StringComparison.Ordinal);
            if (end < 0)
                return null;
            var line = received[..end];
            received = received[(end + 2)..];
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
                received += Encoding.UTF8.GetString(buffer, 0, socket.Receive(buffer));
        }
    }
}
