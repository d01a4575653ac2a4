using System.Collections.Concurrent;
using Brisko.Core.Util;
using Lightbox;

namespace Lexaloo.Tests.Kit;

/// <summary>Keeps the work that it is given until the test runs it, as a main thread does between frames.</summary>
public sealed class ManualDispatcher : ThreadDispatcherBase
{
    private readonly ConcurrentQueue<Action> _work = [];
    private readonly ManualHeartBeat _heartBeat = new();

    public override void Invoke(Action action) => _work.Enqueue(action);

    public override IHeartBeat GenerateHeartBeat() => _heartBeat;

    /// <summary>Runs everything handed in so far and beats once.</summary>
    public void RunAll()
    {
        while (_work.TryDequeue(out var action))
            action();
        _heartBeat.Pump();
    }

    /// <summary>Runs on until the task is complete, which takes as long as whoever is on the other side.</summary>
    public async Task<T> RunUntil<T>(Task<T> task)
    {
        await RunUntil(() => task.IsCompleted);
        return await task;
    }

    public async Task RunUntil(Func<bool> condition)
    {
        var patience = new Patience();
        while (!condition())
        {
            if (patience.IsOver())
                throw new TimeoutException("What the test waits for doesn't happen.");
            RunAll();
            await Task.Yield();
        }
    }

    protected override void Dispose(bool disposing) => IsDisposed = true;
}
