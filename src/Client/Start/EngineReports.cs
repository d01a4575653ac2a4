using Brisko.Core.EngineUtil;
using Lexaloo.Common.CrashReports;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>
/// Has the log and the crash reports hear what the engine has to say: whatever throws in a tap, a frame, a movement or a
/// layout would else go to a console that players don't have.
/// </summary>
internal sealed class EngineReports : IDisposable
{
    private readonly LogCallbackForwarder _log = new();

    // What fails in each frame is told once.
    private readonly HashSet<string> _known = [];

    public EngineReports()
    {
        HostLog.Written += Hear;
        AreOn = true;
    }

    /// <summary>The game's log writes all that the engine says.</summary>
    public static bool AreOn { get; private set; }

    public void Dispose()
    {
        AreOn = false;
        HostLog.Written -= Hear;
        _log.Dispose();
    }

    private void Hear(LogEntry entry)
    {
        if (entry.Error is { } error)
        {
            lock (_known)
                if (!_known.Add(entry.StackTrace))
                    return;
            CrashReporter.LogHandledException(error);
        }
        _log.Handler(entry);
    }
}
