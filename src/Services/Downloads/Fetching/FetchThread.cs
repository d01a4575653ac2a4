/*
 * Runs a background thread that takes items from a work queue, fetches each with retries, and ends
 * when the queue is empty or Stop was called. DoWork starts the thread, or keeps it going if it is
 * awake; WorkThread then loops over TakeNextWorkItem and Work. The thread state and the current
 * item are written under _stateLock, so that starting, stopping and taking work don't miss each
 * other. An item whose file another thread has locked is given back to its queue.
 */
namespace Brisko.DLC;

/// <summary>Once woken, fetches what a queue hands out until that is empty.</summary>
public class FetchThread
{
    /// <summary>
    /// Shared by the threads of the process, hence Interlocked: DoWork adds one when it starts a
    /// thread, and MarkStopped takes it off.
    /// </summary>
    private static int _awake;

    /// <summary>
    /// 262,144 bytes, used again for each file that this thread copies.
    /// </summary>
    private readonly byte[] _buffer = new byte[256 << 10];
    private readonly Lock _stateLock = new();
    private int _contentionTimeoutInMilliseconds = 1;

    public FetchThread(DlcFrameworkConfig config, string name)
    {
        ArgumentNullException.ThrowIfNull(config);
        ArgumentNullException.ThrowIfNull(name);
        Config = config;
        Name = name;
    }

    /// <summary>Whether any of this process has work.</summary>
    public static bool AreAwake => Volatile.Read(ref _awake) > 0;

    public DlcFrameworkConfig Config { get; }

    public string Name { get; }

    public int NumRetriesPerFile { get; set; } = 3;

    /// <summary>Running, StopRequested or Stopped.</summary>
    public ThreadState ThreadState { get; private set; } = ThreadState.Stopped;

    public ManualResetEvent ThreadExitEvent { get; } = new(initialState: true);

    public WorkQueueItem? CurrentWorkItem { get; protected set; }

    /// <summary>Does nothing for a thread that is awake.</summary>
    public virtual void DoWork(IWorkQueue workQueue)
    {
        lock (_stateLock)
        {
            var isAwake = ThreadState != ThreadState.Stopped;
            // Also if it was about to stop.
            ThreadState = ThreadState.Running;
            // The running thread goes on with the queue it was started with; this call's queue is
            // used only for a new thread.
            if (isAwake)
                return;
            ThreadExitEvent.Reset();
            Interlocked.Increment(ref _awake);
        }
        // Not from the pool, whose threads others wait for: this one mostly waits itself.
        new Thread(() => WorkThread(workQueue)) { IsBackground = true, Name = Name }.Start();
    }

    /// <summary>The current transfer is left where it is, to go on another time.</summary>
    public virtual void Stop()
    {
        lock (_stateLock)
        {
            // The suspend reaches RetryLoopForEntry as an AsyncControlException, which gives the
            // item back to its queue; after that the loop finds StopRequested and ends.
            if (CurrentWorkItem is { } item)
                item.AsyncControlHandle.State = AsyncControlState.Suspend;
            if (ThreadState == ThreadState.Running)
                ThreadState = ThreadState.StopRequested;
        }
    }

    protected virtual void WorkThread(IWorkQueue workQueue)
    {
        Config.Logger?.TraceParams("{0}: Started.", Name);
        try
        {
            Config.ThreadAttachDetach?.AttachCurrentThread();
            while (TakeNextWorkItem(workQueue) is { } item)
                Work(item);
        }
        catch (Exception e)
        {
            Config.Logger?.ErrorParams("{0}: Encountered an uncaught exception and is terminating; {1}", Name, e);
            // TakeNextWorkItem does this on a normal end. Here it is needed so that
            // ThreadExitEvent is set and DoWork can start a new thread.
            lock (_stateLock)
                MarkStopped();
        }
        finally
        {
            Config.ThreadAttachDetach?.DetachCurrentThread();
        }
    }

    protected virtual WorkQueueItem? GetNextWorkItem(IWorkQueue workQueue) => workQueue.DequeueWorkItem();

    protected virtual BatchEntryFetcher CreateFetcher(BatchEntry batchEntry) => new(Config, batchEntry);

    protected virtual void RetryLoopForEntry(WorkQueueItem item)
    {
        var copyArgs = new StreamCopyArgs(_buffer, item.AsyncControlHandle);
        using var fetcher = CreateFetcher(item.BatchEntry);
        // Counts attempts, the first included: with 3, retriesLeft goes 2, 1, 0, which makes at
        // most three calls of Fetch.
        for (var retriesLeft = NumRetriesPerFile - 1; retriesLeft >= 0; retriesLeft--)
        {
            try
            {
                fetcher.Fetch(copyArgs);
                // A wrong hash leaves FailedToFetch without an error and so goes round again.
                if (item.BatchEntry.State != BatchEntryState.FailedToFetch)
                    break;
            }
            catch (AsyncControlException e)
            {
                Config.Logger?.TraceParams(
                    "{0}: RetryLoopForEntry exiting early due to AsyncControlState.{1}",
                    Name,
                    e.State
                );
                // Suspend gives the item back unfinished. Any other state ends it, and it is
                // marked complete with its entry FailedToFetch.
                if (e.State != AsyncControlState.Suspend)
                    break;
                item.Queue.InterruptWorkItem(item);
                return;
            }
            catch (NoDataSourceException)
            {
                // Another attempt would look for the same two copies, so the remaining ones are
                // not used.
                break;
            }
            catch (Exception)
            {
                // The entry keeps the error.
                Config.Logger?.TraceParams("RetryLoopForEntry: Retries left: {0}", retriesLeft);
            }
        }
        item.Queue.MarkWorkItemComplete(item);
    }

    /// <returns>None when the thread is to stop, and then counts as stopped.</returns>
    private WorkQueueItem? TakeNextWorkItem(IWorkQueue workQueue)
    {
        // One lock for both, so that work which arrives now either is found or wakes the thread again.
        lock (_stateLock)
        {
            var stopRequested = ThreadState == ThreadState.StopRequested;
            CurrentWorkItem = stopRequested ? null : GetNextWorkItem(workQueue);
            if (CurrentWorkItem == null)
            {
                Config.Logger?.TraceParams(
                    stopRequested ? "{0}: Stopping due to request." : "{0}: Stopping due to empty work queue.",
                    Name
                );
                MarkStopped();
            }
            return CurrentWorkItem;
        }
    }

    /// <summary>
    /// The caller holds _stateLock. Call it once per start, since it balances the count that DoWork
    /// raised.
    /// </summary>
    private void MarkStopped()
    {
        CurrentWorkItem = null;
        ThreadState = ThreadState.Stopped;
        ThreadExitEvent.Set();
        Interlocked.Decrement(ref _awake);
    }

    private void Work(WorkQueueItem item)
    {
        // Entries of different batches can have the same place on the device, and two threads must
        // not write there at once. If the path is taken, the item is given back and not marked
        // complete, so its file still gets its turn.
        var path = item.BatchEntry.ToString();
        if (!LocalFileLocks.TryEnter(path))
        {
            item.Queue.InterruptWorkItem(item);
            Config.Logger?.TraceParams(
                "{0}: Batch: {1}, File: {2}'s file is in use by another thread; looking for something else to work on.",
                Name,
                item.Batch,
                item.BatchEntry.File.Path
            );
            WaitForOtherThreads();
            return;
        }
        _contentionTimeoutInMilliseconds = 1;
        try
        {
            Config.Logger?.TraceParams(
                "{0}: Beginning work on Batch: {1}, File: {2}",
                Name,
                item.Batch,
                item.BatchEntry.File.Path
            );
            RetryLoopForEntry(item);
        }
        finally
        {
            LocalFileLocks.Leave(path);
            // Cleared once the item is done, so that a later Stop does not suspend it.
            lock (_stateLock)
                CurrentWorkItem = null;
        }
    }

    /// <summary>Looks again soon at first, then ever more rarely.</summary>
    private void WaitForOtherThreads()
    {
        if (LocalFileLocks.WaitForRelease(_contentionTimeoutInMilliseconds))
        {
            _contentionTimeoutInMilliseconds = 1;
            return;
        }
        // Without a release the waits grow from 1 to 10, 100 and 1000 milliseconds, then to 1100,
        // 1200 and so on. A release, or a path that this thread gets to lock, brings them back to
        // 1.
        if (_contentionTimeoutInMilliseconds < 1000)
            _contentionTimeoutInMilliseconds *= 10;
        else
            _contentionTimeoutInMilliseconds += 100;
        // True at 10,000, 20,000 and so on, so the error is logged now and then and not on each
        // long wait.
        if (_contentionTimeoutInMilliseconds % 10_000 == 0)
            Config.Logger?.ErrorParams(
                "{0}: contentionTimeoutInMilliseconds is greater than 10secs {1}",
                Name,
                _contentionTimeoutInMilliseconds
            );
    }
}
