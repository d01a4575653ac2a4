namespace Brisko.Plenk.Services.Hublet;

/// <summary>What the real-time connection goes by. Made and checked by its <see cref="Builder"/>.</summary>
public sealed partial class HubletSettings
{
    public const int UnlimitedRetryAttempts = -1;

    private HubletSettings() { }

    public required string Host { get; init; }

    public required int Port { get; init; }

    /// <summary>Only told in the log, so that a strange message can be traced.</summary>
    public required Uri WebSocketUri { get; init; }

    /// <summary>After this much silence the connection counts as lost.</summary>
    public required TimeSpan ServiceTimeout { get; init; }

    /// <summary>After this much silence the server is asked for a sign of life.</summary>
    public required TimeSpan PingTimeout { get; init; }

    public required TimeSpan PingInterval { get; init; }

    public required ReconnectionStrategy ReconnectionStrategy { get; init; }

    /// <summary>Needed by <see cref="ReconnectionStrategy.CustomFunction"/>.</summary>
    public required ReconnectionDelayFunction? ReconnectionDelayFunction { get; init; }

    public required TimeSpan ReconnectionInterval { get; init; }

    /// <summary>The longest delay; null for no limit.</summary>
    public required TimeSpan? ReconnectionIntervalMax { get; init; }

    /// <summary>Null for delays without chance.</summary>
    public required JitterStrategy? JitterStrategy { get; init; }

    public required Random JitterRandom { get; init; }

    /// <summary>How many reconnections in a row may fail before the client gives up.</summary>
    public required int MaxReconnectionAttempts { get; init; }

    /// <summary>How often in its life a client asks again for a session that it was refused.</summary>
    public required int MaxReestablishSessionAttempts { get; init; }

    public required int TransportBufferSize { get; init; }

    public required bool LogUnexpectedIncomingMessages { get; init; }
}
