/*
 * Gives each type T a logger of its own and passes every call on to it. The methods hold no logic:
 * whether a message is written and how its values are filled in is up to LoggerBase. A new
 * overload here therefore needs a counterpart there.
 */
namespace Brisko.Core.QLogger;

/// <summary>
/// T can't be a static class, because C# doesn't take one as a type argument.
/// </summary>
public static class Log<T>
{
    /// <summary>
    /// A generic class has its statics once for each T, so the factory is asked once per type and
    /// the logger is kept from then on.
    /// </summary>
    public static LoggerBase Instance { get; } = LoggerFactory.Instance.ForType(typeof(T));

    public static void Info(string message) => Instance.Info(message);

    /// <summary>
    /// One to three values go through generic overloads, which need no array at this call. An
    /// exception given after the message binds here as a mere value; to be logged as the exception
    /// it must come first.
    /// </summary>
    public static void Info<TA>(string message, TA t) => Instance.Info(message, t);

    public static void Info<TA, TB>(string message, TA a, TB b) => Instance.Info(message, a, b);

    public static void Info<TA, TB, TC>(string message, TA a, TB b, TC c) => Instance.Info(message, a, b, c);

    public static void Info(Exception? e, string message) => Instance.Info(e, message);

    public static void Info<TA>(Exception? e, string message, TA t) => Instance.Info(e, message, t);

    public static void Info<TA, TB>(Exception? e, string message, TA a, TB b) => Instance.Info(e, message, a, b);

    public static void Info<TA, TB, TC>(Exception? e, string message, TA a, TB b, TC c) =>
        Instance.Info(e, message, a, b, c);

    /// <summary>
    /// Takes any number of values. An object?[] given alone counts as the list itself, and a lone
    /// null makes the list null.
    /// </summary>
    public static void InfoParams(string message, params object?[] substitutions) =>
        Instance.InfoParams(message, substitutions);

    public static void Warn(string message) => Instance.Warn(message);

    public static void Warn<TA>(string message, TA t) => Instance.Warn(message, t);

    public static void Warn<TA, TB>(string message, TA a, TB b) => Instance.Warn(message, a, b);

    public static void Warn<TA, TB, TC>(string message, TA a, TB b, TC c) => Instance.Warn(message, a, b, c);

    public static void Warn(Exception? e, string message) => Instance.Warn(e, message);

    public static void Warn<TA>(Exception? e, string message, TA t) => Instance.Warn(e, message, t);

    public static void Warn<TA, TB, TC>(Exception? e, string message, TA a, TB b, TC c) =>
        Instance.Warn(e, message, a, b, c);

    public static void WarnParams(string message, params object?[] substitutions) =>
        Instance.WarnParams(message, substitutions);

    public static void Error(string message) => Instance.Error(message);

    public static void Error<TA>(string message, TA t) => Instance.Error(message, t);

    public static void Error<TA, TB>(string message, TA a, TB b) => Instance.Error(message, a, b);

    public static void Error<TA, TB, TC>(string message, TA a, TB b, TC c) => Instance.Error(message, a, b, c);

    public static void Error(Exception? e, string message) => Instance.Error(e, message);

    public static void Error<TA>(Exception? e, string message, TA t) => Instance.Error(e, message, t);

    public static void Error<TA, TB>(Exception? e, string message, TA a, TB b) => Instance.Error(e, message, a, b);

    public static void Error<TA, TB, TC>(Exception? e, string message, TA a, TB b, TC c) =>
        Instance.Error(e, message, a, b, c);

    public static void ErrorParams(string message, params object?[] substitutions) =>
        Instance.ErrorParams(message, substitutions);

    public static void ErrorParams(Exception? e, string message, params object?[] substitutions) =>
        Instance.ErrorParams(e, message, substitutions);

    /// <summary>
    /// Takes the level as an argument, for callers that choose it at run time. It also accepts an
    /// exception with more than three values at levels whose Params method has no exception
    /// parameter.
    /// </summary>
    public static void LogLevel(LogLevel level, Exception? e, string message, params object?[] substitutions) =>
        Instance.Log(level, e, message, substitutions);
}
