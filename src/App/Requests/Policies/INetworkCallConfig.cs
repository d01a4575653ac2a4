namespace Lexaloo.App;

/// <summary>How each kind of request is treated, and its fetches for a given reason.</summary>
public interface INetworkCallConfig
{
    RetryPolicy GetRetryPolicy(string requestId, string? fetchType);

    /// <summary>How long a successful fetch saves the next one; 0 for not at all.</summary>
    int GetFreshnessSeconds(string requestId, string? fetchType);

    /// <summary>A fetch waits for a random part of this time, so that not all players ask at once.</summary>
    int GetJitterSeconds(string requestId, string? fetchType);

    bool IsForceDisabled(string requestId, string? fetchType);

    /// <summary>Below 5 the time-out of the client holds.</summary>
    int ServiceTimeoutSeconds { get; }

    /// <summary>How often a request is sent again because no answer came.</summary>
    int ServiceTimeoutRetries { get; }
}
