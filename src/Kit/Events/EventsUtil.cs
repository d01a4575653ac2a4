/*
 * Splits a multicast delegate into its handlers and calls them one by one on the caller's thread,
 * in the order of the invocation list. Each SafeInvoke packs its arguments into one value and
 * passes a static lambda that unpacks them, so that InvokeEach holds the only loop and catch.
 */
using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>Raises events so that a handler that fails is logged and doesn't stop the others.</summary>
public static class EventsUtil
{
    /// <summary>
    /// There is no argument to pass on, so 0 fills the place and the lambda ignores it.
    /// </summary>
    public static void SafeInvoke(Action? action, LoggerBase log) =>
        InvokeEach(action, log, 0, static (handler, _) => handler());

    public static void SafeInvoke<T>(Action<T>? action, LoggerBase log, T arg) =>
        InvokeEach(action, log, arg, static (handler, arg) => handler(arg));

    public static void SafeInvoke(EventHandler? handler, LoggerBase log, object? sender, EventArgs eventArgs) =>
        InvokeEach(handler, log, (sender, eventArgs), static (handler, args) => handler(args.sender, args.eventArgs));

    public static void SafeInvoke<T>(EventHandler<T>? handler, LoggerBase log, object? sender, T eventArgs) =>
        InvokeEach(handler, log, (sender, eventArgs), static (handler, args) => handler(args.sender, args.eventArgs));

    private static void InvokeEach<THandler, TArgs>(
        THandler? handlers,
        LoggerBase log,
        TArgs args,
        Action<THandler, TArgs> invoke
    )
        where THandler : Delegate
    {
        if (!Preconditions.NotNull(log, "log"))
            return;

        // A null delegate enumerates as empty, so an event without handlers needs no check.
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                invoke(handler, args);
            }
            catch (Exception e)
            {
                log.Error(e, "Encountered exception in event handler: {0}.", handler.Method);
            }
        }
    }
}
