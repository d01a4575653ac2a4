using Brisko.Core.QLogger;

namespace Lexaloo.Tests;

/// <summary>A message as it was logged.</summary>
public sealed record LogMessage(LogLevel Level, string Name, string Message, Exception? Exception, string? StackTrace);

/// <summary>
/// Catches everything that is logged until it is disposed. Tests that use it belong to <c>ProcessWideState</c>.
/// </summary>
public sealed class RecordedLog : AppenderBase, IDisposable
{
    private const string Name = "recorded";

    private readonly Config _previous = Config.Current;
    private readonly List<LogMessage> _messages = [];

    public RecordedLog()
    {
        Config.RegisterAppender(Name, this);
        Config.Current = new Config([new Config.LogConfig(enable: true, LogLevel.Trace, ".*", [Name])]);
    }

    public LogMessage[] Messages
    {
        get
        {
            lock (_messages)
                return [.. _messages];
        }
    }

    public string[] Texts => [.. Messages.Select(message => message.Message)];

    public override void WriteMessage(
        LogLevel level,
        string name,
        string message,
        Exception? e,
        string? stackTrace,
        DateTime timeOccurred
    )
    {
        lock (_messages)
            _messages.Add(new LogMessage(level, name, message, e, stackTrace));
    }

    public void Dispose()
    {
        Config.Current = _previous;
        Config.UnRegisterAppender(Name);
    }
}
