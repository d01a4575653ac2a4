namespace Brisko.Core.QLogger;

/// <summary>The log of the class T. Holds the place of the logging library: all goes to the error output.</summary>
public static class Log<T>
{
    public static LoggerBase Instance { get; } = new(typeof(T).FullName!);

    public static void Info(string message, params object?[] args) => Instance.InfoParams(message, args);

    public static void Warn(string message, params object?[] args) => Instance.Warn(message, args);

    public static void Error(string message, params object?[] args) => Instance.Error(message, args);

    public static void Error(Exception e, string message, params object?[] args) => Instance.Error(e, message, args);

    public static void ErrorParams(string message, params object?[] args) => Instance.Error(message, args);
}
