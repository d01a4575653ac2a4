using System.Collections.Concurrent;
using Brisko.Core.QLogger;
using Brisko.Singleton;

namespace Lexaloo.Tests;

/// <summary>Gives each test a clock, an event bus and a log of its own.</summary>
public static class TestProcess
{
    private static readonly ProcessWide<ConcurrentQueue<string>> Errors = new(static () => []);

    /// <param name="output">Takes what no stage does.</param>
    public static void Begin(Func<object?> findTest, Action<string> output)
    {
        ProcessWide.FindTest = findTest;
        Config.RegisterAppender("recorded", new TestLog(output));
        LogEverything();
    }

    /// <summary>For tests of the configuration, which belong to <c>ProcessWideState</c>, when they end.</summary>
    public static void LogEverything() =>
        Config.Current = new Config([new Config.LogConfig(enable: true, LogLevel.Trace, ".*", ["recorded"])]);

    /// <summary>The errors logged for the running test since the last call, but for those that it recorded.</summary>
    public static string[] TakeErrors()
    {
        var taken = new List<string>();
        while (Errors.Value.TryDequeue(out var error))
            taken.Add(error);
        return [.. taken];
    }

    private sealed class TestLog(Action<string> output) : AppenderBase
    {
        public override void WriteMessage(
            LogLevel level,
            string name,
            string message,
            Exception? e,
            string? stackTrace,
            DateTime timeOccurred
        )
        {
            var recorded = RecordedLog.Current;
            recorded?.Add(new LogMessage(level, name, message, e, stackTrace));
            if (recorded is null && Config.CreateEngineConsoleAppenderIfAvailable() is AppenderBase engine)
            {
                // A stage fails the test for errors that it doesn't take.
                engine.WriteMessage(level, name, message, e, stackTrace, timeOccurred);
                return;
            }
            var line = $"{level} {name}: {message} {e}";
            output(line);
            if (recorded is null && level == LogLevel.Error)
                Errors.Value.Enqueue(line);
        }
    }
}
