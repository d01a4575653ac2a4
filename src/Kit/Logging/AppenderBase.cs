using Brisko.Core.Util;

namespace Brisko.Core.QLogger;

/// <summary>An appender that is also told when a message was logged and, if it asks, from where.</summary>
public abstract class AppenderBase : IAppender
{
    public virtual bool UsesStackTrace => false;

    public virtual bool UsesStackTraceForLevel(LogLevel logLevel) => false;

    public void WriteMessage(LogLevel level, string name, string message, Exception? e) =>
        WriteMessage(level, name, message, e, null, TimeUtil.CurrentDateTime());

    /// <param name="timeOccurred">In UTC.</param>
    public abstract void WriteMessage(
        LogLevel level,
        string name,
        string message,
        Exception? e,
        string? stackTrace,
        DateTime timeOccurred
    );
}
