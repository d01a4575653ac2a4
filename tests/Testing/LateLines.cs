using Brisko.Core.Net;
using Brisko.Core.Util;

namespace Lexaloo.Tests;

/// <summary>Real-time connections on which what the back end tells by itself comes late.</summary>
public sealed class LateLines(TransportFactoryBase lines, ChanceDelays delays) : TransportFactoryBase
{
    public override TransportBase CreateTransport() => new LateLine(lines.CreateTransport(), delays);

    private sealed class LateLine(TransportBase line, ChanceDelays delays) : TransportBase
    {
        public override bool Connected => line.Connected;

        public override bool IsDisposed => line.IsDisposed;

        public override Task<Result> Connect(string host, int port) => line.Connect(host, port);

        public override async Task<TransportReadResult> Read(Memory<byte> buffer)
        {
            var read = await line.Read(buffer);
            await delays.Before("line");
            return read;
        }

        public override Task<Result> Write(ReadOnlyMemory<byte> bytes) => line.Write(bytes);

        protected override void Dispose(bool disposing) => line.Dispose();
    }
}
