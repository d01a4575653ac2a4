using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lightbox;

namespace Brisko.Core.EngineUtil;

/// <summary>Takes work from any thread and runs it in its order, once a frame.</summary>
internal sealed class EngineThreadDispatcherScript : Component, IStep
{
    private readonly Thread _engineThread = Thread.CurrentThread;
    private readonly SynchronizationContext? _engine = SynchronizationContext.Current;
    private readonly Lock _queueLock = new();
    private Queue<Action> _writeQueue = [];
    private Queue<Action> _readQueue = [];

    public event Action? Ended;

    public ManualHeartBeat? HeartBeat { get; set; }

    public void Invoke(Action action)
    {
        if (Thread.CurrentThread == _engineThread)
        {
            Run(action);
            return;
        }
        lock (_queueLock)
            _writeQueue.Enqueue(action);
        // The stage may be at rest.
        _engine?.Post(static _ => { }, null);
    }

    public void Step()
    {
        // What comes in from here on waits for the next frame.
        lock (_queueLock)
            (_writeQueue, _readQueue) = (_readQueue, _writeQueue);
        while (_readQueue.TryDequeue(out var action))
            Run(action);
        HeartBeat?.Pump();
    }

    protected override void OnDestroyed() => Ended?.Invoke();

    private static void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log<EngineThreadDispatcher>.Error(e, "Exception thrown during execution");
        }
    }
}
