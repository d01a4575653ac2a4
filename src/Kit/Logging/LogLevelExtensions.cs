/*
 * Turns five log levels into the upper-case words shown on consoles; a value without an arm of its
 * own throws ArgumentOutOfRangeException, so a new level needs one.
 */
namespace Brisko.Core.QLogger;

public static class LogLevelExtensions
{
    /// <summary>How consoles show the level.</summary>
    public static string Indicator(this LogLevel level) =>
        level switch
        {
            LogLevel.Trace => "TRACE",
            LogLevel.Debug => "DEBUG",
            LogLevel.Info => "INFO",
            LogLevel.Warn => "WARN",
            LogLevel.Error => "ERROR",
            _ => throw new ArgumentOutOfRangeException(nameof(level), level, "There is no such level."),
        };
}
