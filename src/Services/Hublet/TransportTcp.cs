using Brisko.Core.ErrorHandling;
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Hublet;

/// <summary>
/// Everything that belongs to one connection is in an object of its own and ends with it, so that nothing of one
/// reaches the next.
/// </summary>
public sealed class TransportTcp(
    TransportFactoryBase transportFactory,
    ThreadDispatcherBase threadDispatcher,
    HubletSettings settings
) : TransportBase
{
    private const int LongestLine = 1024 * 1024;

    // Guarded by the lock; there is a connection in every state but Disconnected.
    private State _state;
    private Connection? _current;

    private volatile bool _disposed;

    public override event EventHandler<StateChangeEventArgs>? StateChanged;

    public override event EventHandler<MessageEventArgs>? MessageReceived;

    public override State State
    {
        get
        {
            lock (StateLock)
                return _state;
        }
    }

    private Connection? Current
    {
        get
        {
            lock (StateLock)
                return _current;
        }
    }

    public override bool Connect()
    {
        if (!IsUsable("Connect"))
            return false;

        Connection connection;
        lock (StateLock)
        {
            if (_current != null)
            {
                Log<TransportTcp>.Error(
                    "Attempted to transition from {0} to {1} with invalid existing state of {2}",
                    State.Disconnected,
                    State.Connecting,
                    _state
                );
                return false;
            }
            try
            {
                _current = connection = new Connection(
                    transportFactory.CreateTransport(),
                    settings.TransportBufferSize
                );
            }
            catch (Exception e)
            {
                Log<TransportTcp>.Error(e, "Failed to connect");
                return false;
            }
        }
        GoOn(connection, State.Connecting);
        _ = Run(connection);
        return true;
    }

    public override void Disconnect()
    {
        if (_disposed)
            return;

        if (Current is not { } connection)
        {
            Log<TransportTcp>.Info("Attempted to disconnect while already disconnected");
            return;
        }
        if (State == State.Connected && connection.Socket.Connected)
            GoOn(connection, State.Disconnecting);
        else
            Log<TransportTcp>.Warn("Forcibly disconnecting from {0}:{1}", settings.Host, settings.Port);
        GoOn(connection, State.Disconnected);
    }

    public override void Send(string msg)
    {
        if (!IsUsable("Send"))
            return;

        Connection? connection;
        lock (StateLock)
            connection = _state == State.Connected ? _current : null;
        if (connection == null)
            Log<TransportTcp>.Warn("Attempting to send a message while disconnected.");
        else
            _ = Write(connection, $"{msg}\r\n");
    }

    protected override void Dispose(bool disposing)
    {
        _disposed = true;
        if (Current is { } connection)
            GoOn(connection, State.Disconnected);
    }

    private bool IsUsable(string method) =>
        Preconditions.False(_disposed, "TransportTcp object is disposed. {0}:\"{1}\"", "Method", method);

    private async Task Run(Connection connection)
    {
        var connected = await connection.Socket.Connect(settings.Host, settings.Port).ConfigureAwait(false);
        var goesOn = await OnDispatcher(() => OnConnected(connection, connected)).ConfigureAwait(false);
        while (goesOn && !connection.Socket.IsDisposed)
        {
            var read = await connection.Socket.Read(connection.Buffer).ConfigureAwait(false);
            goesOn = await OnDispatcher(() => OnRead(connection, read)).ConfigureAwait(false);
        }
    }

    private async Task Write(Connection connection, string line)
    {
        var written = await connection.Write(line).ConfigureAwait(false);
        if (!written.IsSuccessful)
            await OnDispatcher(() => OnWriteFailed(connection, written.ErrorInfo)).ConfigureAwait(false);
    }

    private bool OnConnected(Connection connection, Result connected)
    {
        if (connected.IsSuccessful)
            return GoOn(connection, State.Connected);
        if (GoOn(connection, State.Disconnected))
            Log<TransportTcp>.Info("Connection to {0}:{1} failed", settings.Host, settings.Port);
        return false;
    }

    private bool OnRead(Connection connection, TransportReadResult read)
    {
        // Whoever hears a line may end the connection.
        ReadOnlySpan<byte> arrived = connection.Buffer.AsSpan(0, read.BytesRead);
        while (Current == connection && connection.Lines.Read(ref arrived) is { } line)
            EventsUtil.SafeInvoke(MessageReceived, Log<TransportTcp>.Instance, this, new MessageEventArgs(line));

        if (Current == connection && read.BytesRead == 0)
            Disconnect();
        return Current == connection;
    }

    private bool OnWriteFailed(Connection connection, ErrorInfo error)
    {
        if (Current != connection)
            return false;
        Log<TransportTcp>.Error(error.Exception, "Write failed : {0}", error.Message);
        Disconnect();
        return true;
    }

    /// <summary>Takes a connection to its next state, unless it has been left meanwhile.</summary>
    private bool GoOn(Connection connection, State next)
    {
        lock (StateLock)
        {
            if (_current != connection)
                return false;
            _state = next;
            if (next == State.Disconnected)
                _current = null;
        }
        if (next == State.Disconnected)
            connection.Socket.Dispose();
        // The app may have ended, and then nobody listens.
        if (threadDispatcher.IsDisposed)
            return false;
        // Outside the lock, unless the owner holds it: whoever listens may call anything.
        threadDispatcher.Invoke(() =>
            EventsUtil.SafeInvoke(StateChanged, Log<TransportTcp>.Instance, this, new StateChangeEventArgs(next))
        );
        return true;
    }

    private Task<bool> OnDispatcher(Func<bool> step)
    {
        if (threadDispatcher.IsDisposed)
            return Task.FromResult(false);
        // What follows a step may not run inside it: a flood of lines would pile up on the stack.
        var done = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        threadDispatcher.Invoke(() => done.SetResult(step()));
        return done.Task;
    }

    private sealed class Connection(Core.Net.TransportBase socket, int bufferSize)
    {
        private readonly TaskLock _writes = new();

        public Core.Net.TransportBase Socket { get; } = socket;

        public byte[] Buffer { get; } = new byte[bufferSize];

        public LineReader Lines { get; } = new(LongestLine);

        /// <summary>Lines never mix, however many are on their way.</summary>
        public Task<Result> Write(string line)
        {
            lock (_writes)
                return _writes.Lock(() => Socket.Write(line));
        }
    }
}
