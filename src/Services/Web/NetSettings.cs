namespace Brisko.Core.Net;

public sealed record NetSettings
{
    public TimeSpan ActiveCheckTimeoutTimeSpan { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>The pause between the end of a connectivity check and the next.</summary>
    public TimeSpan PeriodicCheckDelayTimeSpan { get; init; } = TimeSpan.FromSeconds(10);

    /// <summary>Where connectivity is checked: a host name, which is asked over HTTPS, or a whole address.</summary>
    public string ActiveCheckUrl { get; init; } = "api.brisko.example";

    public TimeSpan DefaultTimeoutTimeSpan { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>Zero for none.</summary>
    public TimeSpan DefaultProgressTimeoutTimeSpan { get; init; }

    /// <summary>How often a request is repeated by itself after errors of the network.</summary>
    public int MaxInternalErrorRetries { get; init; } = 3;

    /// <summary>How many bytes an answer may have once it is unpacked; a longer one is an error.</summary>
    public int MaxAnswerLength { get; init; } = 64 * 1024 * 1024;

    /// <summary>
    /// Whether anything may be sent to an address. It counts as out of reach otherwise. Asked on any thread, and answered
    /// later where the server is about to come back.
    /// </summary>
    public Func<Uri, Task<bool>> MayReach { get; init; } = static _ => Task.FromResult(true);
}
