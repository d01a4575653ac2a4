using Brisko.Core.Net;
using Brisko.Core.Util;

namespace Lexaloo.Tests;

/// <summary>Real-time connections on which what either side tells takes its time.</summary>
public sealed class LateLines(TransportFactoryBase lines, SlowLine slow) : TransportFactoryBase
{
    public override TransportBase CreateTransport() => new LateLine(lines.CreateTransport(), slow);

    private sealed class LateLine(TransportBase line, SlowLine slow) : TransportBase
    {
        private int _hasInHand;

        public override bool Connected => line.Connected;

        public override bool IsDisposed => line.IsDisposed;

        public override async Task<Result> Connect(string host, int port)
        {
            slow.Take();
            var connected = await line.Connect(host, port);
            await slow.Travel("line");
            Keep();
            return connected;
        }

        public override async Task<TransportReadResult> Read(Memory<byte> buffer)
        {
            var next = AwaitNews();
            // Who asks for more has done with what came before.
            LetGo();
            var news = await next;
            await slow.Travel("heard", SlowLine.Lag);
            Keep();
            // What was told in the same moment arrives with it. Whoever has left meanwhile hears nothing.
            return news.IsSuccessful && !line.IsDisposed ? await line.Read(buffer) : news;

            async Task<TransportReadResult> AwaitNews()
            {
                var news = await line.Read(Memory<byte>.Empty).ConfigureAwait(false);
                slow.Take();
                return news;
            }
        }

        public override async Task<Result> Write(ReadOnlyMemory<byte> bytes)
        {
            slow.Take();
            await slow.Travel("told");
            var written = await line.Write(bytes);
            slow.LetGo();
            return written;
        }

        protected override void Dispose(bool disposing)
        {
            line.Dispose();
            LetGo();
        }

        private void Keep()
        {
            Volatile.Write(ref _hasInHand, 1);
            if (line.IsDisposed)
                LetGo();
        }

        private void LetGo()
        {
            if (Interlocked.Exchange(ref _hasInHand, 0) == 1)
                slow.LetGo();
        }
    }
}
