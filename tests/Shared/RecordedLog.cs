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

    private readonly int _most;

    /// <param name="most">So many of the last messages are kept, for tests that go on for hours.</param>
    public RecordedLog(int most = int.MaxValue)
    {
        _most = most;
        OfTest.Value = this;
    }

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
        {
            if (_messages.Count == _most)
                _messages.RemoveAt(0);
            _messages.Add(message);
        }
    }
}
