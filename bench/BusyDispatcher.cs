/*
 * Stands in for a main thread and adds up the time in which it is busy, leaving out the time it
 * waits. Do resets both figures, times the part of the work that runs at once, and lets PumpUntil
 * beat the heart until the task ends. Work must be started and pumped on the same thread, since
 * allocations are counted per thread.
 */
using System.Diagnostics;
using Brisko.Core.Util;

namespace Lexaloo.Bench;

/// <summary>A main thread without anything else to do, which knows how long it worked.</summary>
internal sealed class BusyDispatcher : ThreadDispatcherBase
{
    private readonly ManualHeartBeat _heartBeat = new();

    public TimeSpan Worked { get; private set; }

    public TimeSpan LongestPiece { get; private set; }

    public override void Invoke(Action action) => action();

    public override IHeartBeat GenerateHeartBeat() => _heartBeat;

    /// <summary>Does something that the thread then waits for.</summary>
    public T Do<T>(Func<Task<T>> work)
    {
        (Worked, LongestPiece) = (TimeSpan.Zero, TimeSpan.Zero);
        var start = Stopwatch.GetTimestamp();
        var task = work();
        // The work up to its first wait is a piece too. Pieces of 3, 2 and 5 ms make Worked 10 and
        // LongestPiece 5.
        Count(start);
        PumpUntil(task);
        return task.GetAwaiter().GetResult();
    }

    public void PumpUntil(Task task)
    {
        while (!task.IsCompleted)
        {
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            _heartBeat.Pump();
            // Whoever finds nothing to do allocates nothing.
            if (GC.GetAllocatedBytesForCurrentThread() != allocated)
                Count(start);
            else
                Thread.Yield();
        }
    }

    protected override void Dispose(bool disposing) => IsDisposed = true;

    private void Count(long start)
    {
        var time = Stopwatch.GetElapsedTime(start);
        Worked += time;
        if (time > LongestPiece)
            LongestPiece = time;
    }
}
