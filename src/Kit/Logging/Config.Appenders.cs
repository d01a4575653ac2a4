/*
 * Keeps the named appenders that the configuration's entries refer to. Registering and removing
 * change one list under Sync, and when places are added or moved, OnConfigChanged is raised so
 * that masks can be worked out anew. Registered turns names into bits for GetAppenders, and
 * GetAppender turns a bit's index back into an appender.
 */
using Brisko.Core.Util;

namespace Brisko.Core.QLogger;

// The appenders by name. An appender's place in the registry is its bit in the loggers' masks.
public sealed partial class Config
{
    /// <summary>
    /// With this limit the indexes run from 0 to 30, which all fit into a uint mask.
    /// </summary>
    private const int MaxAppenders = 31;
    private const string DefaultAppenderName = "console";
    private const string EngineConsoleAppenderName = "Brisko.Core.QLogger.EngineConsoleAppender";

    private static readonly List<(string Name, IAppender Appender)> Registry = [];

    /// <summary>Adds an appender, or puts it in the place of the one with that name.</summary>
    /// <returns>False when the registry is full.</returns>
    public static bool RegisterAppender(string? key, IAppender? appender)
    {
        if (key == null || appender == null)
            return false;

        if (appender is ConsoleAppender && CreateEngineConsoleAppenderIfAvailable() is { } engineAppender)
        {
            engineAppender.WriteMessage(
                LogLevel.Warn,
                typeof(Config).FullName!,
                "NO LONGER SUPPORTED: RegisterAppender() called with ConsoleAppender inside of Engine.  "
                    + "ConsoleAppender is now stdout-only; EngineConsoleAppender must be used in Engine.  "
                    + "The given appender has been swapped with EngineConsoleAppender instead.  "
                    + "Please change all RegisterAppender() calls made within Engine to use EngineConsoleAppender "
                    + "rather than ConsoleAppender.",
                null
            );
            appender = engineAppender;
        }

        // Current registers the default appender while it holds Sync already; this works because
        // Lock lets the same thread enter again.
        lock (Sync)
        {
            if (Registry.Count == MaxAppenders)
                return false;

            var name = Normalise(key);
            var index = Registry.FindIndex(entry => entry.Name == name);
            if (index >= 0)
            {
                // The index and so the bit stay the same, which keeps existing masks valid without
                // raising a change.
                Registry[index] = (name, appender);
                return true;
            }
            Registry.Add((name, appender));
        }
        RaiseConfigChanged();
        return true;
    }

    public static bool UnRegisterAppender(string? key)
    {
        if (key == null)
            return false;

        lock (Sync)
        {
            var name = Normalise(key);
            if (Registry.RemoveAll(entry => entry.Name == name) == 0)
                return false;
        }
        // Later appenders have moved down: once the first of three is gone, bits 1 and 2 have
        // become bits 0 and 1, so older masks no longer fit.
        RaiseConfigChanged();
        return true;
    }

    public static IAppender? GetAppender(int index)
    {
        // The cast turns -1 into 4,294,967,295, so one comparison rejects negative and too large
        // indexes.
        lock (Sync)
            return (uint)index < (uint)Registry.Count ? Registry[index].Appender : null;
    }

    public static void RegisterDefaultAppender() =>
        RegisterAppender(DefaultAppenderName, CreateEngineConsoleAppenderIfAvailable() ?? new ConsoleAppender());

    /// <summary>Start-up makes the engine's console known to <see cref="ReflectionHelper"/> where there is one.</summary>
    public static IAppender? CreateEngineConsoleAppenderIfAvailable() =>
        ReflectionHelper.TryResolve<IAppender>(EngineConsoleAppenderName, out var appender) ? appender : null;

    /// <summary>
    /// The caller must hold Sync. Names that aren't registered add no bit: if the registry has a, b
    /// and c, the names a, c and d give 1 | 4 = 5.
    /// </summary>
    private static uint Registered(IReadOnlySet<string> names)
    {
        var mask = 0u;
        for (var index = 0; index < Registry.Count; index++)
            if (names.Contains(Registry[index].Name))
                mask |= 1u << index;
        return mask;
    }

    /// <summary>
    /// LogConfig.Sanitize uses this too, so " Console " in an entry finds "console".
    /// </summary>
    private static string Normalise(string appenderName) => appenderName.ToLowerInvariant().Trim();
}
