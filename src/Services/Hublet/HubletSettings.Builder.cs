using System.Security.Cryptography;
using Brisko.Core.ErrorHandling;

namespace Brisko.Plenk.Services.Hublet;

public sealed partial class HubletSettings
{
    private const string DefaultHost = "hublet.brisko.example";
    private const int LeastBufferSize = 1024;

    /// <summary>Starts from the values that the game is meant to run with.</summary>
    public sealed class Builder
    {
        public string Host { get; set; } = DefaultHost;

        public int Port { get; set; } = 8890;

        public Uri WebSocketUri { get; set; } = new($"wss://{DefaultHost}");

        public TimeSpan ServiceTimeout { get; set; } = TimeSpan.FromSeconds(30);

        public TimeSpan PingTimeout { get; set; } = TimeSpan.FromSeconds(10);

        public TimeSpan PingInterval { get; set; } = TimeSpan.FromSeconds(10);

        public ReconnectionStrategy ReconnectionStrategy { get; set; } = ReconnectionStrategy.Arithmetic;

        public ReconnectionDelayFunction? ReconnectionDelayFunction { get; set; }

        public TimeSpan ReconnectionInterval { get; set; } = TimeSpan.FromSeconds(5);

        public TimeSpan? ReconnectionIntervalMax { get; set; } = TimeSpan.FromSeconds(60);

        public JitterStrategy? JitterStrategy { get; set; } = Hublet.JitterStrategy.Full;

        /// <summary>Null for a new source with a seed of its own.</summary>
        public Random? JitterRandom { get; set; }

        public int MaxReconnectionAttempts { get; set; } = UnlimitedRetryAttempts;

        public int MaxReestablishSessionAttempts { get; set; } = 10;

        public int TransportBufferSize { get; set; } = 65536;

        public bool LogUnexpectedIncomingMessages { get; set; } = true;

        /// <returns>Null when a value makes no sense; everything wrong is logged.</returns>
        public HubletSettings? Build() =>
            Check().IsSuccessful
                ? new HubletSettings
                {
                    Host = Host,
                    Port = Port,
                    WebSocketUri = WebSocketUri,
                    ServiceTimeout = ServiceTimeout,
                    PingTimeout = PingTimeout,
                    PingInterval = PingInterval,
                    ReconnectionStrategy = ReconnectionStrategy,
                    ReconnectionDelayFunction = ReconnectionDelayFunction,
                    ReconnectionInterval = ReconnectionInterval,
                    ReconnectionIntervalMax = ReconnectionIntervalMax,
                    JitterStrategy = JitterStrategy,
                    JitterRandom = JitterRandom ?? new Random(RandomNumberGenerator.GetInt32(int.MaxValue)),
                    MaxReconnectionAttempts = MaxReconnectionAttempts,
                    MaxReestablishSessionAttempts = MaxReestablishSessionAttempts,
                    TransportBufferSize = TransportBufferSize,
                    LogUnexpectedIncomingMessages = LogUnexpectedIncomingMessages,
                }
                : null;

        private MultiPreconditions Check()
        {
            var checks = new MultiPreconditions();
            checks.NotNullOrEmpty(Host, "\"Host\" is empty or null.");
            checks.True(Port > 0, "\"Port\" is 0 or negative number.");
            checks.NotNull(WebSocketUri, "\"WebSocketUri\" is null.");
            checks.True(ServiceTimeout >= TimeSpan.Zero, "\"ServiceTimeout\" is negative.");
            checks.True(PingTimeout > TimeSpan.Zero, "\"PingTimeout\" is not greater than 0.");
            checks.True(PingInterval > TimeSpan.Zero, "\"PingInterval\" is not greater than 0.");
            checks.True(ReconnectionInterval > TimeSpan.Zero, "\"ReconnectionInterval\" is not greater than 0.");
            checks.False(
                ReconnectionIntervalMax <= TimeSpan.Zero,
                "\"ReconnectionIntervalMax\" is not greater than 0."
            );
            checks.True(
                MaxReconnectionAttempts is UnlimitedRetryAttempts or > 0,
                "\"MaxReconnectionAttempts\"  must be >= 1 or == kUnlimitedRetryAttempts."
            );
            checks.True(MaxReestablishSessionAttempts > 0, "\"MaxReestablishSessionAttempts\" is less than 1.");
            checks.True(TransportBufferSize >= LeastBufferSize, "\"TransportBufferSize\" is less than 1024 bytes.");
            checks.True(
                ReconnectionStrategy != ReconnectionStrategy.CustomFunction || ReconnectionDelayFunction != null,
                "ReconnectionDelayFunction must not be null when ReconnectionStrategy is CustomFunction."
            );
            return checks;
        }
    }
}
