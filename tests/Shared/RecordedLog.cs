using Brisko.Core.QLogger;
using Brisko.Singleton;

namespace Lexaloo.Tests;

/// <summary>A message as it was logged.</summary>
public sealed record LogMessage(LogLevel Level, string Name, string Message, Exception? Exception, string? StackTrace);

/// <summary>Catches everything that is logged for the running test until it is disposed.</summary>
public sealed class RecordedLog : IDisposable
{
    private static readonly ProcessWide<RecordedLog?> OfTest = new(() => null);

    private readonly RecordedLog? _previous = OfTest.Value;
    private readonly List<LogMessage> _messages = [];

    public RecordedLog() => OfTest.Value = this;

    public static RecordedLog? Current => OfTest.Value;

    public LogMessage[] Messages
    {
        get
        {
            lock (_messages)
                return [.. _messages];
        }
    }

    public string[] Texts => [.. Messages.Select(message => message.Message)];

    public void Dispose() => OfTest.Value = _previous;

    internal void Add(LogMessage message)
    {
        lock (_messages)
            _messages.Add(message);
    }
}
