using Brisko.Core.QLogger;

namespace Brisko.Core.Platform;

/// <summary>What makes an answer about the device valid, what takes the place of one that isn't, and what is kept.</summary>
internal sealed record AnswerRule<T>(T Fallback)
{
    public Func<T, bool> IsValid { get; init; } = _ => true;

    /// <summary>What the log says of an answer that isn't valid.</summary>
    public string Complaint { get; init; } = string.Empty;

    public LogLevel Level { get; init; } = LogLevel.Error;

    /// <summary>Which valid answers are kept for the rest of the run.</summary>
    public Func<T, bool> Keeps { get; init; } = _ => false;

    public bool KeepsFallback { get; init; }
}
