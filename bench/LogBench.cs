/*
 * Times log calls that are switched off, then one that is written. The configuration is static and
 * shared, so the order counts: the cases without output run before the appender is put in place.
 */
using Brisko.Core.QLogger;

namespace Lexaloo.Bench;

/// <summary>Log calls whose level is off, which the code is full of.</summary>
public static class LogBench
{
    public static void Run()
    {
        Config.Current = new Config([]);
        var number = 7;
        Measure.Case("log: Log<T>.Info, level off (at most 10 ns, 0 B)", () => Log<Config>.Info("started"));
        Measure.Case("log: with three values, level off (the same)", () =>
            Log<Config>.Info("{0} {1} {2}", number, 1.5, "text")
        );

        Config.RegisterAppender("nowhere", new Nowhere());
        // The appender is registered first, under the name used here. The pattern matches a logger
        // of any name.
        Config.Current = new Config([new Config.LogConfig(true, LogLevel.Info, ".*", ["nowhere"])]);
        Measure.Case("log: with a value, written", () => Log<Config>.Info("number {0}", number));
    }

    private sealed class Nowhere : IAppender
    {
        /// <summary>
        /// Drops the message, so the case times the logging itself and no output.
        /// </summary>
        public void WriteMessage(LogLevel level, string name, string message, Exception? e) { }
    }
}
