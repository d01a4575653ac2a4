namespace Lightbox;

/// <summary>
/// What the engine has to report, for whoever listens: it keeps nothing itself. A failing listener doesn't stop the
/// others.
/// </summary>
public static class HostLog
{
    private static readonly Lock Gate = new();
    private static Action<LogEntry>[] _listeners = [];

    public static event Action<LogEntry> Written
    {
        add
        {
            lock (Gate)
                _listeners = [.. _listeners, value];
        }
        remove
        {
            lock (Gate)
                _listeners = [.. _listeners.Where(listener => listener != value)];
        }
    }

    public static void Info(string text, StageItem? about = null) => Write(LogKind.Log, text, about);

    public static void Warning(string text, StageItem? about = null) => Write(LogKind.Warning, text, about);

    public static void Error(string text, StageItem? about = null) => Write(LogKind.Error, text, about);

    public static void Exception(Exception error, StageItem? about = null) =>
        Write(() =>
            new LogEntry(LogKind.Exception, $"{error.GetType().Name}: {error.Message}", error.ToString(), about)
            {
                Error = error,
            }
        );

    public static void Write(LogKind kind, string text, StageItem? about = null, string? stackTrace = null) =>
        Write(() => new LogEntry(kind, text, stackTrace ?? Environment.StackTrace, about));

    private static void Write(Func<LogEntry> make)
    {
        var listeners = _listeners;
        if (listeners.Length == 0)
            return;
        var entry = make();
        foreach (var listener in listeners)
        {
            try
            {
                listener(entry);
            }
            catch (Exception error)
            {
                Console.Error.WriteLine($"A listener of the log failed: {error}");
            }
        }
    }
}
