/*
 * Writes time, logger name, level and text to the given writer or, without one, to what
 * Console.Out is at that moment.
 */
using System.Globalization;

namespace Brisko.Core.QLogger;

/// <summary>Writes a line a message to the standard output.</summary>
public sealed class ConsoleAppender(TextWriter? output = null) : AppenderBase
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
        var line = string.Create(
            CultureInfo.InvariantCulture,
            $"{timeOccurred:yyyy-MM-dd HH:mm:sszzz} [{name}] {level.Indicator()}: {message}"
        );
        // The exception's own stack trace is written, on further lines; the stackTrace argument is
        // not.
        if (e != null)
            line += $"\n  Exception: {e.GetType()}: {e.Message}\n{e.StackTrace}";
        (output ?? Console.Out).WriteLine(line);
    }
}
