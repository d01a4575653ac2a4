namespace Lightbox;

/// <summary>The threads that this process has for work that no frame waits for.</summary>
public static class Workers
{
    /// <summary>Whether any but the one that asks has work, or work waits for one.</summary>
    public static bool AreBusy => Count() > 0 || Count() > 0;

    private static long Count()
    {
        // In this order, and twice: work may go from one to the other meanwhile.
        var waiting = ThreadPool.PendingWorkItemCount;
        ThreadPool.GetMaxThreads(out var all, out _);
        ThreadPool.GetAvailableThreads(out var free, out _);
        return waiting + all - free - (Thread.CurrentThread.IsThreadPoolThread ? 1 : 0);
    }
}
