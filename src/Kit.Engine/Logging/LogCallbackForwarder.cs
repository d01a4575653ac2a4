using Brisko.Core.QLogger;
using Lightbox;

namespace Brisko.Core.EngineUtil;

/// <summary>Writes what the engine reports into a logger of the kit: subscribe <see cref="Handler"/> to the engine's log.</summary>
public sealed class LogCallbackForwarder(LoggerBase logger, bool preventRecursion = true) : IDisposable
{
    // What the kit itself writes to the engine's log comes back from there.
    private static readonly string[] OwnTraces =
    [
        nameof(ConsoleAppender),
        nameof(QLogger),
        nameof(LogCallbackForwarder),
    ];

    public LogCallbackForwarder()
        : this(LoggerFactory.Instance.ForType(typeof(LogCallbackForwarder))) { }

    /// <summary>Whether the kit itself has written it there.</summary>
    public static bool IsFromKit(LogEntry entry) => Array.Exists(OwnTraces, entry.StackTrace.Contains);

    public void Handler(LogEntry entry)
    {
        if (preventRecursion && IsFromKit(entry))
            return;
        var level = entry.Kind switch
        {
            LogKind.Log => LogLevel.Info,
            LogKind.Warning => LogLevel.Warn,
            _ => LogLevel.Error,
        };
        if (entry.StackTrace == "")
            logger.Log(level, "{0}", entry);
        else
            logger.Log(level, "{0}\n{1}", entry, entry.StackTrace);
    }

    public void Dispose() => logger.Dispose();
}
