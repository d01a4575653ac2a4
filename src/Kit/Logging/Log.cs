namespace Brisko.Core.QLogger;

/// <summary>The log of the class T. Holds the place of the logging library: errors go to the error output.</summary>
public static class Log<T>
{
    public static void Error(string message) => Console.Error.WriteLine($"{typeof(T).FullName}: {message}");

    public static void Error(string message, object? a, object? b) => ErrorParams(message, a, b);

    public static void Error(string message, object? a, object? b, object? c) => ErrorParams(message, a, b, c);

    public static void Error(Exception e, string message, object? a, object? b, object? c) =>
        ErrorParams(message, a, b, c, e);

    public static void ErrorParams(string message, params object?[] substitutions) =>
        Error($"{message} [{string.Join(", ", substitutions)}]");
}
