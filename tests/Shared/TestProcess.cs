using Brisko.Core.QLogger;
using Brisko.Singleton;

namespace Lexaloo.Tests;

/// <summary>Gives each test a clock, an event bus and a log of its own.</summary>
public static class TestProcess
{
    /// <param name="output">Takes what nobody records.</param>
    public static void Begin(Func<object?> findTest, Action<string> output)
    {
        ProcessWide.FindTest = findTest;
        Config.RegisterAppender("recorded", new TestLog(output));
        LogEverything();
    }

    /// <summary>For tests of the configuration, which belong to <c>ProcessWideState</c>, when they end.</summary>
    public static void LogEverything() =>
        Config.Current = new Config([new Config.LogConfig(enable: true, LogLevel.Trace, ".*", ["recorded"])]);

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
            if (RecordedLog.Current is { } recorded)
                recorded.Add(new LogMessage(level, name, message, e, stackTrace));
            else if (Config.CreateEngineConsoleAppenderIfAvailable() is AppenderBase engine)
                // A stage fails the test for errors that it doesn't take.
                engine.WriteMessage(level, name, message, e, stackTrace, timeOccurred);
            else
                output($"{level} {name}: {message} {e}");
        }
    }
}
