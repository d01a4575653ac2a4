/*
 * Hands out loggers that pass messages on to the kit's logger of the same category name. Each call
 * translates the level through LogLevelUtilities first, so a level that has no counterpart there
 * throws.
 */
using Brisko.Core.QLogger;
using Microsoft.Extensions.Logging;

namespace Brisko.Plenk.Grpc;

/// <summary>Lets libraries write to the kit's log.</summary>
public sealed class QLoggerLoggerFactory : ILoggerFactory
{
    public ILogger CreateLogger(string categoryName) =>
        new LoggerAdapter(Core.QLogger.LoggerFactory.Instance.ForName(categoryName));

    /// <summary>The kit's configuration alone decides where messages go.</summary>
    public void AddProvider(ILoggerProvider provider) => throw new NotSupportedException();

    /// <summary>
    /// The loggers come from a shared instance that isn't this factory's to dispose of.
    /// </summary>
    public void Dispose() { }

    private sealed class LoggerAdapter(LoggerBase logger) : ILogger
    {
        /// <summary>
        /// Scopes are ignored. A using statement accepts the null.
        /// </summary>
        public IDisposable? BeginScope<TState>(TState state)
            where TState : notnull => null;

        public bool IsEnabled(Microsoft.Extensions.Logging.LogLevel logLevel) =>
            logger.IsEnabled(LogLevelUtilities.ToLogLevel(logLevel));

        /// <summary>
        /// The message is formatted in full before it is passed on, hence the empty arguments. The
        /// event's id is dropped.
        /// </summary>
        public void Log<TState>(
            Microsoft.Extensions.Logging.LogLevel logLevel,
            EventId eventId,
            TState state,
            Exception? exception,
            Func<TState, Exception?, string> formatter
        ) => logger.Log(LogLevelUtilities.ToLogLevel(logLevel), exception, formatter(state, exception), []);
    }
}
