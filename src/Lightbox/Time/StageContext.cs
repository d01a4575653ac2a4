namespace Lightbox;

/// <summary>
/// Brings awaiters back to the stage's thread. It stays current there, so a task that completes on that thread
/// continues its awaiters at once; work from other threads runs in order with the next frame.
/// </summary>
internal sealed class StageContext : SynchronizationContext
{
    private readonly Lock _lock = new();
    private readonly Thread _thread = Thread.CurrentThread;
    private Queue<(SendOrPostCallback Work, object? State)> _posted = [];
    private Queue<(SendOrPostCallback Work, object? State)> _running = [];
    private bool _hasEnded;
    private bool _hasNews;

    /// <summary>Raised on any thread when there is work, so that a loop that waits for events wakes up.</summary>
    public event Action? Posted;

    public bool HasWork
    {
        get
        {
            lock (_lock)
                return _posted.Count > 0;
        }
    }

    /// <summary>Some of the work comes from another thread. The rest was put off by a frame.</summary>
    public bool HasNews
    {
        get
        {
            lock (_lock)
                return _hasNews;
        }
    }

    public override SynchronizationContext CreateCopy() => this;

    public override void Post(SendOrPostCallback work, object? state)
    {
        lock (_lock)
        {
            if (_hasEnded)
                return;
            _posted.Enqueue((work, state));
            _hasNews |= Thread.CurrentThread != _thread;
        }
        Posted?.Invoke();
    }

    public override void Send(SendOrPostCallback work, object? state)
    {
        if (Thread.CurrentThread != _thread)
            throw new NotSupportedException("Waiting for the stage's thread can hang both: post the work.");
        work(state);
    }

    /// <summary>No frame will come that could run it; kept, it would hold all that the stage had for as long as a timer waits.</summary>
    public void End()
    {
        lock (_lock)
        {
            _hasEnded = true;
            _posted.Clear();
        }
    }

    public void RunPosted()
    {
        lock (_lock)
            (_posted, _running, _hasNews) = (_running, _posted, false);
        while (_running.TryDequeue(out var next))
        {
            try
            {
                next.Work(next.State);
            }
            catch (Exception error)
            {
                HostLog.Exception(error);
            }
        }
    }
}
