using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

/// <summary>Keeps the work that it is given until the test runs it, as a main thread does between frames.</summary>
public sealed class ManualDispatcher : ThreadDispatcherBase
{
    private readonly Queue<Action> work = [];
    private readonly ManualHeartBeat heartBeat = new();

    public override void Invoke(Action action) => work.Enqueue(action);

    public override IHeartBeat GenerateHeartBeat() => heartBeat;

    /// <summary>Runs everything handed in so far and beats once.</summary>
    public void RunAll()
    {
        while (work.TryDequeue(out var action))
            action();
        heartBeat.Pump();
    }

    protected override void Dispose(bool disposing) => IsDisposed = true;
}
