using System.IO.Pipelines;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Lexaloo.Backend;
using Lexaloo.Common.Tasks;
using Microsoft.AspNetCore.Connections;

namespace Lexaloo.Tests;

/// <summary>
/// Real-time connections to a back end of this process. Whatever it tells has come before it rests, so that no network
/// decides what a game hears first.
/// </summary>
public sealed class BackendLines(Func<LocalBackend> backend) : TransportFactoryBase
{
    private const string Loss = "The line is cut.";

    // Whoever speaks never waits for the other to listen.
    private static readonly PipeOptions AtOnce = new(
        readerScheduler: PipeScheduler.Inline,
        writerScheduler: PipeScheduler.Inline,
        pauseWriterThreshold: 0,
        resumeWriterThreshold: 0,
        useSynchronizationContext: false
    );

    public override TransportBase CreateTransport() => new BackendLine(backend);

    private sealed class BackendLine(Func<LocalBackend> backend) : TransportBase
    {
        private readonly Pipe _told = new(AtOnce);
        private readonly Pipe _heard = new(AtOnce);
        private volatile bool _isConnected;
        private volatile bool _isDisposed;

        public override bool Connected => _isConnected;

        public override bool IsDisposed => _isDisposed;

        public override Task<Result> Connect(string host, int port)
        {
            var there = backend();
            if (there.IsDisposed || there.LinePort != port || _isDisposed)
                return Task.FromResult(Result.Error("Nobody is there."));
            _isConnected = true;
            _ = Task.Run(() => Speak(there));
            return Task.FromResult(Result.Success());
        }

        public override async Task<TransportReadResult> Read(Memory<byte> buffer)
        {
            try
            {
                return new TransportReadResult(await _heard.Reader.AsStream().ReadAsync(buffer).ConfigureAwait(false));
            }
            catch (Exception e) when (e is OperationCanceledException or InvalidOperationException)
            {
                return new TransportReadResult(new ErrorInfo(Loss));
            }
        }

        /// <summary>The back end works on it at once, and so not on the game's thread.</summary>
        public override Task<Result> Write(ReadOnlyMemory<byte> bytes) =>
            Aside.Run(async () =>
            {
                try
                {
                    await _told.Writer.WriteAsync(bytes);
                    return Result.Success();
                }
                catch (InvalidOperationException)
                {
                    return Result.Error(Loss);
                }
            });

        protected override void Dispose(bool disposing)
        {
            _isDisposed = true;
            Cut();
        }

        private async Task Speak(LocalBackend there)
        {
            var connection = new DefaultConnectionContext(
                "",
                new Ends(_told.Reader, _heard.Writer),
                new Ends(_heard.Reader, _told.Writer)
            );
            await using var _ = connection.ConnectionClosed.Register(Cut);
            await there.Switchboard.Speak(connection);
            await _heard.Writer.CompleteAsync();
        }

        private void Cut()
        {
            _isConnected = false;
            _told.Writer.Complete();
            _heard.Reader.CancelPendingRead();
            _heard.Reader.Complete();
        }
    }

    private sealed record Ends(PipeReader Input, PipeWriter Output) : IDuplexPipe;
}
