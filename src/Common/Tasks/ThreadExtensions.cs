using Brisko.Core.QLogger;

namespace Lexaloo.Common.Tasks;

public static class ThreadExtensions
{
    private static readonly LoggerBase log = LoggerFactory.Instance.ForType(typeof(ThreadExtensions));
    private static Thread? engineThread;

    /// <summary>Remembers the thread on which the game runs; start-up calls this once.</summary>
    public static void SetAsEngineThread(this Thread thread)
    {
        if (engineThread is not null)
            log.Warn("Attempting to reset engine thread while application is running!");
        engineThread = thread;
    }

    public static bool IsEngineThread(this Thread thread) => thread == engineThread;
}
