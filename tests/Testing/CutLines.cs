using Brisko.Core.Net;
using Brisko.Core.Util;

namespace Lexaloo.Tests;

/// <summary>Real-time connections that end when the device loses its connection.</summary>
public sealed class CutLines(TransportFactoryBase lines, Func<bool> isCut) : TransportFactoryBase
{
    private const string Loss = "The connection is cut.";

    public override TransportBase CreateTransport() => new CutLine(lines.CreateTransport(), isCut);

    private sealed class CutLine(TransportBase line, Func<bool> isCut) : TransportBase
    {
        public override bool Connected => line.Connected;

        public override bool IsDisposed => line.IsDisposed;

        public override async Task<Result> Connect(string host, int port) =>
            isCut() ? Result.Error(Loss) : await line.Connect(host, port);

        public override async Task<TransportReadResult> Read(Memory<byte> buffer)
        {
            var read = await line.Read(buffer);
            return isCut() ? new TransportReadResult(new ErrorInfo(Loss)) : read;
        }

        /// <summary>What is written after the cut goes nowhere, and whoever reads hears of the end.</summary>
        public override async Task<Result> Write(ReadOnlyMemory<byte> bytes)
        {
            if (!isCut())
                return await line.Write(bytes);
            line.Dispose();
            return Result.Success();
        }

        protected override void Dispose(bool disposing) => line.Dispose();
    }
}
