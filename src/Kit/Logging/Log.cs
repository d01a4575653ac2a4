namespace Brisko.Core.QLogger;

/// <summary>The log of the class T.</summary>
public static class Log<T>
{
    private static readonly LoggerBase log = LoggerFactory.Instance.ForType(typeof(T));

    public static LoggerBase Instance => log;

    public static void Info(string message) => log.Info(message);

    public static void Info<TA>(string message, TA t) => log.Info(message, t);

    public static void Info<TA, TB>(string message, TA a, TB b) => log.Info(message, a, b);

    public static void Info<TA, TB, TC>(string message, TA a, TB b, TC c) => log.Info(message, a, b, c);

    public static void Info(Exception? e, string message) => log.Info(e, message);

    public static void Info<TA>(Exception? e, string message, TA t) => log.Info(e, message, t);

    public static void Info<TA, TB>(Exception? e, string message, TA a, TB b) => log.Info(e, message, a, b);

    public static void Info<TA, TB, TC>(Exception? e, string message, TA a, TB b, TC c) =>
        log.Info(e, message, a, b, c);

    public static void InfoParams(string message, params object?[] substitutions) =>
        log.InfoParams(message, substitutions);

    public static void Warn(string message) => log.Warn(message);

    public static void Warn<TA>(string message, TA t) => log.Warn(message, t);

    public static void Warn<TA, TB>(string message, TA a, TB b) => log.Warn(message, a, b);

    public static void Warn<TA, TB, TC>(string message, TA a, TB b, TC c) => log.Warn(message, a, b, c);

    public static void Warn(Exception? e, string message) => log.Warn(e, message);

    public static void Warn<TA>(Exception? e, string message, TA t) => log.Warn(e, message, t);

    public static void Warn<TA, TB, TC>(Exception? e, string message, TA a, TB b, TC c) =>
        log.Warn(e, message, a, b, c);

    public static void WarnParams(string message, params object?[] substitutions) =>
        log.WarnParams(message, substitutions);

    public static void Error(string message) => log.Error(message);

    public static void Error<TA>(string message, TA t) => log.Error(message, t);

    public static void Error<TA, TB>(string message, TA a, TB b) => log.Error(message, a, b);

    public static void Error<TA, TB, TC>(string message, TA a, TB b, TC c) => log.Error(message, a, b, c);

    public static void Error(Exception? e, string message) => log.Error(e, message);

    public static void Error<TA>(Exception? e, string message, TA t) => log.Error(e, message, t);

    public static void Error<TA, TB>(Exception? e, string message, TA a, TB b) => log.Error(e, message, a, b);

    public static void Error<TA, TB, TC>(Exception? e, string message, TA a, TB b, TC c) =>
        log.Error(e, message, a, b, c);

    public static void ErrorParams(string message, params object?[] substitutions) =>
        log.ErrorParams(message, substitutions);

    public static void ErrorParams(Exception? e, string message, params object?[] substitutions) =>
        log.ErrorParams(e, message, substitutions);

    public static void LogLevel(LogLevel level, Exception? e, string message, params object?[] substitutions) =>
        log.Log(level, e, message, substitutions);
}
