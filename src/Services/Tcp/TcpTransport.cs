using System.Net.Sockets;
using Brisko.Core.ErrorHandling;
using Brisko.Core.Util;

namespace Brisko.Core.Net;

public sealed class TcpTransport(NetSettings settings) : TransportBase
{
    // Reaches hosts by either version of their addresses.
    private readonly TcpClient _client = new();
    private volatile bool _disposed;

    public override bool Connected => IsUsable() && _client.Connected;

    public override bool IsDisposed => _disposed;

    public override async Task<Result> Connect(string host, int port)
    {
        if (!IsUsable())
            return Result.Error(Disposed());
        if (!await settings.MayReach(new UriBuilder("tcp", host, port).Uri).ConfigureAwait(false))
            return Result.Error(new ErrorInfo(null, $"{host}:{port} isn't known to be the right server."));
        try
        {
            await _client.ConnectAsync(host, port).ConfigureAwait(false);
            return Result.Success();
        }
        catch (Exception e)
        {
            return Result.Error(Failure(e, $"Error connecting to {host}:{port}"));
        }
    }

    public override async Task<TransportReadResult> Read(Memory<byte> buffer)
    {
        if (!IsUsable())
            return new TransportReadResult(Disposed());
        try
        {
            return new TransportReadResult(await _client.GetStream().ReadAsync(buffer).ConfigureAwait(false));
        }
        catch (Exception e)
        {
            return new TransportReadResult(Failure(e, $"Error reading {buffer.Length} bytes from the input stream."));
        }
    }

    public override async Task<Result> Write(ReadOnlyMemory<byte> bytes)
    {
        if (!IsUsable())
            return Result.Error(Disposed());
        try
        {
            await _client.GetStream().WriteAsync(bytes).ConfigureAwait(false);
            return Result.Success();
        }
        catch (Exception e)
        {
            return Result.Error(Failure(e, "Error writing bytes to the input stream."));
        }
    }

    protected override void Dispose(bool disposing)
    {
        _disposed = true;
        _client.Dispose();
    }

    private static ErrorInfo Disposed() => new(null, "TcpTransport is disposed");

    private static ErrorInfo Failure(Exception exception, string message) => new(null, message, exception: exception);

    private bool IsUsable() => Preconditions.False(_disposed, "disposed");
}
