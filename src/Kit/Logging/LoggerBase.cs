/*
 * Gives callers short methods for each level they write at and leaves the decision and the writing
 * to two abstract methods. The Info, Warn and Error overloads go through the private Write and
 * WriteParams, which ask IsEnabled first and only then call the abstract Log. That order keeps the
 * array of values from being built, and value types from being boxed, for a level that is off. In
 * Logger, Log then formats the message and hands it to the appenders.
 */
namespace Brisko.Core.QLogger;

/// <summary>
/// Writes messages under one name. A message is a composite format for the values that follow it; without any it is
/// written as it stands. A value may be a function that returns the text: it is called only when the message is written.
/// A call whose level is off allocates nothing.
/// </summary>
public abstract class LoggerBase : IDisposable
{
    /// <summary>
    /// The level methods ask this before they gather their values, so it runs even for messages
    /// that are never written and has to stay cheap.
    /// </summary>
    public abstract bool IsEnabled(LogLevel logLevel);

    /// <summary>Turns each of the substitutions into its text, in the caller's array.</summary>
    public abstract void Log(LogLevel level, Exception? e, string message, object?[] substitutions);

    /// <summary>
    /// Goes straight to the abstract Log without asking IsEnabled, so an implementation of that
    /// method has to check the level itself, as Logger does.
    /// </summary>
    public void Log(LogLevel level, string message, params object?[] substitutions) =>
        Log(level, null, message, substitutions);

    public void Info(string message) => Write(LogLevel.Info, null, message);

    /// <summary>
    /// Generic, so that a number stays unboxed until the level is known to be on: Info("{0} left",
    /// 3) makes the array [3] only inside Write. An exception given here counts as a value, not as
    /// the message's own exception.
    /// </summary>
    public void Info<T>(string message, T t) => Write(LogLevel.Info, null, message, t);

    public void Info<TA, TB>(string message, TA a, TB b) => Write(LogLevel.Info, null, message, a, b);

    public void Info<TA, TB, TC>(string message, TA a, TB b, TC c) => Write(LogLevel.Info, null, message, a, b, c);

    public void Info(Exception? e, string message) => Write(LogLevel.Info, e, message);

    public void Info<T>(Exception? e, string message, T t) => Write(LogLevel.Info, e, message, t);

    public void Info<TA, TB>(Exception? e, string message, TA a, TB b) => Write(LogLevel.Info, e, message, a, b);

    public void Info<TA, TB, TC>(Exception? e, string message, TA a, TB b, TC c) =>
        Write(LogLevel.Info, e, message, a, b, c);

    /// <summary>
    /// Spreads an array over the places of the message. Info with the same array would take it as
    /// one value and write the whole collection at {0}.
    /// </summary>
    public void InfoParams(string message, params object?[] substitutions) =>
        WriteParams(LogLevel.Info, null, message, substitutions);

    public void Warn(string message) => Write(LogLevel.Warn, null, message);

    public void Warn<T>(string message, T t) => Write(LogLevel.Warn, null, message, t);

    public void Warn<TA, TB>(string message, TA a, TB b) => Write(LogLevel.Warn, null, message, a, b);

    public void Warn<TA, TB, TC>(string message, TA a, TB b, TC c) => Write(LogLevel.Warn, null, message, a, b, c);

    public void Warn(Exception? e, string message) => Write(LogLevel.Warn, e, message);

    public void Warn<T>(Exception? e, string message, T t) => Write(LogLevel.Warn, e, message, t);

    public void Warn<TA, TB, TC>(Exception? e, string message, TA a, TB b, TC c) =>
        Write(LogLevel.Warn, e, message, a, b, c);

    public void WarnParams(string message, params object?[] substitutions) =>
        WriteParams(LogLevel.Warn, null, message, substitutions);

    public void Error(string message) => Write(LogLevel.Error, null, message);

    public void Error<T>(string message, T t) => Write(LogLevel.Error, null, message, t);

    public void Error<TA, TB>(string message, TA a, TB b) => Write(LogLevel.Error, null, message, a, b);

    public void Error<TA, TB, TC>(string message, TA a, TB b, TC c) => Write(LogLevel.Error, null, message, a, b, c);

    public void Error(Exception? e, string message) => Write(LogLevel.Error, e, message);

    public void Error<T>(Exception? e, string message, T t) => Write(LogLevel.Error, e, message, t);

    public void Error<TA, TB>(Exception? e, string message, TA a, TB b) => Write(LogLevel.Error, e, message, a, b);

    public void Error<TA, TB, TC>(Exception? e, string message, TA a, TB b, TC c) =>
        Write(LogLevel.Error, e, message, a, b, c);

    public void ErrorParams(string message, params object?[] substitutions) =>
        WriteParams(LogLevel.Error, null, message, substitutions);

    public void ErrorParams(Exception? e, string message, params object?[] substitutions) =>
        WriteParams(LogLevel.Error, e, message, substitutions);

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Does nothing here; Logger overrides it to leave the static configuration event, which
    /// otherwise keeps a reference to the logger.
    /// </summary>
    protected virtual void Dispose(bool disposing) { }

    private void Write(LogLevel level, Exception? e, string message)
    {
        // The empty array tells Logger to skip formatting, so braces in the message stay as they
        // are.
        if (IsEnabled(level))
            Log(level, e, message, []);
    }

    private void Write<T>(LogLevel level, Exception? e, string message, T t)
    {
        if (IsEnabled(level))
            Log(level, e, message, [t]);
    }

    private void Write<TA, TB>(LogLevel level, Exception? e, string message, TA a, TB b)
    {
        if (IsEnabled(level))
            Log(level, e, message, [a, b]);
    }

    private void Write<TA, TB, TC>(LogLevel level, Exception? e, string message, TA a, TB b, TC c)
    {
        if (IsEnabled(level))
            Log(level, e, message, [a, b, c]);
    }

    /// <summary>
    /// Passes the caller's own array on without a copy, and Log overwrites its elements with their
    /// text. A caller that reuses the array finds strings in it afterwards.
    /// </summary>
    private void WriteParams(LogLevel level, Exception? e, string message, object?[] substitutions)
    {
        if (IsEnabled(level))
            Log(level, e, message, substitutions);
    }
}
