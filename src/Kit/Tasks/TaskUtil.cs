using Brisko.Core.Util;
using Brisko.Singleton;

namespace Brisko.Core.Tasks;

/// <summary>Delays that end on a thread dispatcher, which is how work from other threads comes back to the main one.</summary>
public static class TaskUtil
{
    private const string EngineDispatcherName = "Brisko.Core.EngineUtil.EngineThreadDispatcher";

    // The system's timers stand still while the device sleeps, and the clock goes on.
    private static readonly TimeSpan LongestTimer = TimeSpan.FromSeconds(10);

    private static readonly Lock ThreadDispatcherLock = new();
    private static readonly ProcessWide<Func<ThreadDispatcherBase?>?> CachedThreadDispatcherFunc = new(() => null);
    private static readonly ProcessWide<ThreadDispatcherBase?> DefaultDispatcher = new(() => null);

    /// <summary>Chooses the dispatcher of delays for which the caller names none; null puts back the default.</summary>
    public static void SetThreadDispatcherFactory(Func<ThreadDispatcherBase?>? factory)
    {
        lock (ThreadDispatcherLock)
            CachedThreadDispatcherFunc.Value = factory;
    }

    public static Task Delay(TimeSpan delay, ThreadDispatcherBase? threadDispatcher = null) =>
        Delay(delay, CancellationToken.None, threadDispatcher);

    /// <summary>Completes on the dispatcher's thread, or where the timer fires when the dispatcher is gone.</summary>
    public static Task Delay(
        TimeSpan delay,
        CancellationToken cancellationToken,
        ThreadDispatcherBase? threadDispatcher = null
    )
    {
        var dispatcher = threadDispatcher ?? CurrentThreadDispatcher();
        var completion = new TaskCompletionSource();
        var (clock, start) = (TimeUtil.Clock, TimeUtil.Clock.GetTimestamp());
        Await(delay);
        return completion.Task;

        void Await(TimeSpan time) =>
            Task.Delay(time < LongestTimer ? time : LongestTimer, clock, cancellationToken)
                .Callback(timer =>
                {
                    var left = delay - clock.GetElapsedTime(start);
                    if (time > LongestTimer && timer.IsCompletedSuccessfully && left > TimeSpan.Zero)
                        Await(left);
                    else if (dispatcher.IsDisposed)
                        completion.SetFromTask(timer);
                    else
                        dispatcher.Invoke(() => completion.SetFromTask(timer));
                });
    }

    public static Task WhenAll(params IEnumerable<Task> tasks) => Task.WhenAll(tasks);

    public static Task<Task> WhenAny(params IEnumerable<Task> tasks) => Task.WhenAny(tasks);

    private static ThreadDispatcherBase CurrentThreadDispatcher()
    {
        lock (ThreadDispatcherLock)
            return CachedThreadDispatcherFunc.Value?.Invoke() ?? DefaultThreadDispatcher();
    }

    // One for all delays: an engine dispatcher lives in the scene until it is disposed.
    private static ThreadDispatcherBase DefaultThreadDispatcher()
    {
        if (DefaultDispatcher.Value is { IsDisposed: false } dispatcher)
            return dispatcher;
        return DefaultDispatcher.Value = ReflectionHelper.TryResolve<ThreadDispatcherBase>(
            EngineDispatcherName,
            out var engine
        )
            ? engine
            : new ImmediateThreadDispatcher();
    }
}
