using Brisko.Core.QLogger;

namespace Lexaloo.Common.Tasks;

public static class ThreadExtensions
{
    private static readonly LoggerBase Log = LoggerFactory.Instance.ForType(typeof(ThreadExtensions));
    private static Thread? _engineThread;

    /// <summary>Remembers the thread on which the game runs; start-up calls this once.</summary>
    public static void SetAsEngineThread(this Thread thread)
    {
        if (_engineThread is not null)
            Log.Warn("Attempting to reset engine thread while application is running!");
        _engineThread = thread;
    }

    public static bool IsEngineThread(this Thread thread) => thread == _engineThread;
}
