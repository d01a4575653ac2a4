using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;

namespace Brisko.Core.Util;

/// <summary>
/// Runs work on pool threads, one action at a time and in order. An action that hands in another runs it inline.
/// </summary>
public sealed class SingleThreadDispatcher(int maxQueueSize = 1000, IHeartBeatFactory? heartBeatFactory = null)
    : ThreadDispatcherBase
{
    private readonly IHeartBeatFactory _heartBeatFactory = heartBeatFactory ?? new TimerHeartBeatFactory();
    private readonly Lock _queueLock = new();
    private int _queueSize;
    private Task _lastTask = Task.CompletedTask;
    private volatile Thread? _runningThread;

    /// <summary>Actions beyond the limit of the queue are dropped.</summary>
    public override void Invoke(Action action)
    {
        if (!Preconditions.False(IsDisposed, "disposed"))
            return;

        if (_runningThread == Thread.CurrentThread)
        {
            Run(action);
            return;
        }

        lock (_queueLock)
        {
            if (_queueSize < maxQueueSize)
            {
                _queueSize++;
                _lastTask = _lastTask.ContinueWith(_ => RunQueued(action), TaskScheduler.Default);
                return;
            }
        }
        Log<SingleThreadDispatcher>.Warn("Dropped an action because {0} are queued already.", maxQueueSize);
    }

    public override IHeartBeat? GenerateHeartBeat() =>
        Preconditions.False(IsDisposed, "disposed")
            ? _heartBeatFactory.CreateTimerHeartBeat(this, TimerHeartBeatFactory.DispatcherInterval)
            : null;

    /// <summary>Blocks until everything queued so far has run; does nothing when called by a queued action.</summary>
    public void WaitToFinish()
    {
        if (_runningThread == Thread.CurrentThread)
            return;

        // Waiting for the task itself could run what is queued on this thread, and a callback would come back to it.
        var finished = new ManualResetEventSlim();
        lock (_queueLock)
            _lastTask.ContinueWith(
                _ => finished.Set(),
                CancellationToken.None,
                TaskContinuationOptions.ExecuteSynchronously,
                TaskScheduler.Default
            );
        finished.Wait();
    }

    protected override void Dispose(bool disposing)
    {
        if (IsDisposed)
            return;
        if (disposing)
            WaitToFinish();
        IsDisposed = true;
    }

    private void RunQueued(Action action)
    {
        _runningThread = Thread.CurrentThread;
        Run(action);
        _runningThread = null;
        lock (_queueLock)
            _queueSize--;
    }

    private static void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log<SingleThreadDispatcher>.Error(e, "Exception thrown during execution");
        }
    }
}
