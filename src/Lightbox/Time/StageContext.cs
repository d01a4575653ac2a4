namespace Lightbox;

/// <summary>
/// Brings awaiters back to the stage's thread. It stays current there, so a task that completes on that thread
/// continues its awaiters at once; work from other threads runs in order with the next frame that begins.
/// </summary>
internal sealed class StageContext : SynchronizationContext
{
    /// <summary>Current while a stage ends: an awaiter goes on at once only where its own context is current.</summary>
    public static readonly StageContext Ended = new() { _hasEnded = true };

    private readonly Lock _lock = new();
    private readonly Thread _thread = Thread.CurrentThread;
    private Queue<(SendOrPostCallback Work, object? State)> _posted = [];
    private Queue<(SendOrPostCallback Work, object? State)> _running = [];
    private readonly Queue<(SendOrPostCallback Work, object? State)> _news = [];
    private bool _hasEnded;

    /// <summary>Raised on any thread when there is work, so that a loop that waits for events wakes up.</summary>
    public event Action? Posted;

    public bool HasWork
    {
        get
        {
            lock (_lock)
                return _posted.Count + _news.Count > 0;
        }
    }

    /// <summary>Work has come from another thread.</summary>
    public bool HasNews
    {
        get
        {
            lock (_lock)
                return _news.Count > 0;
        }
    }

    public override SynchronizationContext CreateCopy() => this;

    public override void Post(SendOrPostCallback work, object? state)
    {
        lock (_lock)
        {
            if (_hasEnded)
                return;
            (Thread.CurrentThread == _thread ? _posted : _news).Enqueue((work, state));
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
            _news.Clear();
        }
    }

    /// <summary>What other threads post from here on waits for the next frame, however fast they are.</summary>
    public void BeginFrame()
    {
        lock (_lock)
            while (_news.TryDequeue(out var next))
                _posted.Enqueue(next);
    }

    public void RunPosted()
    {
        lock (_lock)
            (_posted, _running) = (_running, _posted);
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
