/*
 * Translates the levels of Microsoft.Extensions.Logging into the kit's. Critical becomes Error.
 * None and undefined values throw, and QLoggerLoggerFactory passes that exception on to whoever
 * logs.
 */
using Brisko.Core.QLogger;
using Abstraction = Microsoft.Extensions.Logging.LogLevel;

namespace Brisko.Plenk.Grpc;

public static class LogLevelUtilities
{
    public static LogLevel ToLogLevel(Abstraction level) =>
        level switch
        {
            Abstraction.Trace => LogLevel.Trace,
            Abstraction.Debug => LogLevel.Debug,
            Abstraction.Information => LogLevel.Info,
            Abstraction.Warning => LogLevel.Warn,
            Abstraction.Error or Abstraction.Critical => LogLevel.Error,
            _ => throw new ArgumentException($"Unhandled LogLevel value {level}({(int)level})", nameof(level)),
        };
}
