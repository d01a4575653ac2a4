using Brisko.Core.Net;
using Brisko.Core.Util;

namespace Lexaloo.Tests;

/// <summary>A connection that never comes about, so that no test waits for one or looks up a name.</summary>
internal sealed class UnpluggedTransport : TransportBase
{
    private readonly TaskCompletionSource<Result> _connection = new();

    public override bool Connected => false;

    public override bool IsDisposed => _connection.Task.IsCompleted;

    public override Task<Result> Connect(string host, int port) => _connection.Task;

    public override Task<TransportReadResult> Read(Memory<byte> buffer) => throw new InvalidOperationException();

    public override Task<Result> Write(ReadOnlyMemory<byte> bytes) => throw new InvalidOperationException();

    protected override void Dispose(bool disposing) => _connection.TrySetResult(Result.Error("unplugged"));

    public sealed class Factory : TransportFactoryBase
    {
        public override TransportBase CreateTransport() => new UnpluggedTransport();
    }
}
