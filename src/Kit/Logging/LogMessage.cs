namespace Brisko.Core.QLogger;

/// <summary>A message held for later writing.</summary>
public sealed record LogMessage(
    LogLevel Level,
    string Name,
    string Message,
    Exception? Exception,
    string? LogStackTraceAsString,
    DateTime TimeOccurred
);
