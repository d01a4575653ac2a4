using System.Buffers;
using System.Text;
using System.Threading.Channels;
using Microsoft.AspNetCore.Connections;

namespace Lexaloo.Backend;

/// <summary>A client's real-time connection. Lines go out in the order in which they were given, from any thread.</summary>
internal sealed class Line(ConnectionContext connection)
{
    private const int LongestLine = 64 * 1024;
    private const int MostWaiting = 1_000_000;

    private readonly Channel<string> _waiting = Channel.CreateUnbounded<string>();
    private int _charactersWaiting;

    /// <summary>Empty until the client has said who it is.</summary>
    public HqxId Player { get; set; }

    /// <summary>The player's device; 0 if it isn't known.</summary>
    public long Install { get; set; }

    public bool IsSpeaking => Volatile.Read(ref _charactersWaiting) > 0;

    /// <summary>Whose coming and going the client wants to hear of.</summary>
    public HashSet<HqxId> Friends { get; } = [];

    /// <summary>Of them, whose next coming he doesn't hear of any more.</summary>
    public HashSet<HqxId> LostFriends { get; } = [];

    /// <summary>A client that takes nothing for long is cut off.</summary>
    public void Send(string text)
    {
        if (Interlocked.Add(ref _charactersWaiting, text.Length) > MostWaiting || !_waiting.Writer.TryWrite(text))
            Cut();
    }

    /// <returns>Null when the client has gone, or sends a line without end.</returns>
    public async Task<string?> Read(CancellationToken stop)
    {
        var input = connection.Transport.Input;
        while (true)
        {
            var arrived = await input.ReadAsync(stop);
            var buffer = arrived.Buffer;
            if (buffer.PositionOf((byte)'\n') is { } end)
            {
                var text = buffer.Slice(0, end);
                var line = text.Length > LongestLine ? null : Encoding.UTF8.GetString(text).TrimEnd('\r');
                input.AdvanceTo(buffer.GetPosition(1, end));
                return line;
            }
            input.AdvanceTo(buffer.Start, buffer.End);
            if (arrived.IsCompleted || buffer.Length > LongestLine)
                return null;
        }
    }

    /// <summary>Sends until the line is closed, and then what is still waiting.</summary>
    public async Task Write()
    {
        await foreach (var text in _waiting.Reader.ReadAllAsync())
        {
            // Line feeds only: clients take what stands before one as it is.
            var sent = await connection.Transport.Output.WriteAsync(Encoding.UTF8.GetBytes(text + "\n"));
            Interlocked.Add(ref _charactersWaiting, -text.Length);
            if (sent.IsCompleted)
                return;
        }
    }

    /// <summary>Ends the connection, whatever is still waiting.</summary>
    public void Cut() => connection.Abort();

    /// <summary>Nothing more is sent.</summary>
    public void Close() => _waiting.Writer.TryComplete();
}
