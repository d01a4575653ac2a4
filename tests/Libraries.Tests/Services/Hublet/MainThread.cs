using System.Collections.Concurrent;
using Brisko.Core.Util;
using Lightbox;

namespace Lexaloo.Tests.Services;

/// <summary>
/// Makes the thread of the test the main one: work from there runs at once, work from elsewhere with the next frame.
/// </summary>
public sealed class MainThread : ThreadDispatcherBase
{
    private readonly Thread _thread = Thread.CurrentThread;
    private readonly ConcurrentQueue<Action> _work = [];
    private readonly ManualHeartBeat _heartBeat = new();

    public override void Invoke(Action action)
    {
        if (Thread.CurrentThread == _thread)
            action();
        else
            _work.Enqueue(action);
    }

    public override IHeartBeat GenerateHeartBeat() => _heartBeat;

    public void RunFrame()
    {
        while (_work.TryDequeue(out var action))
            action();
        _heartBeat.Pump();
    }

    /// <summary>Runs frame after frame until the other side of a socket has done its part.</summary>
    public void RunUntil(Func<bool> condition)
    {
        var patience = new Patience();
        while (!condition())
        {
            if (patience.IsOver())
                throw new TimeoutException("What the test waits for doesn't happen.");
            RunFrame();
            Thread.Yield();
        }
    }

    protected override void Dispose(bool disposing) => IsDisposed = true;
}
