using Brisko.Core.Util;

namespace Brisko.Core.Tasks;

/// <summary>Delays that end on a thread dispatcher, which is how work from other threads comes back to the main one.</summary>
public static class TaskUtil
{
    private const string EngineDispatcherName = "Brisko.Core.EngineUtil.EngineThreadDispatcher";

    private static readonly Lock ThreadDispatcherLock = new();
    private static Func<ThreadDispatcherBase?>? _cachedThreadDispatcherFunc;
    private static ThreadDispatcherBase? _defaultThreadDispatcher;

    /// <summary>Chooses the dispatcher of delays for which the caller names none; null puts back the default.</summary>
    public static void SetThreadDispatcherFactory(Func<ThreadDispatcherBase?>? factory)
    {
        lock (ThreadDispatcherLock)
            _cachedThreadDispatcherFunc = factory;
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
        Task.Delay(delay, TimeUtil.Clock, cancellationToken)
            .Callback(timer =>
            {
                if (dispatcher.IsDisposed)
                    completion.SetFromTask(timer);
                else
                    dispatcher.Invoke(() => completion.SetFromTask(timer));
            });
        return completion.Task;
    }

    public static Task WhenAll(params IEnumerable<Task> tasks) => Task.WhenAll(tasks);

    public static Task<Task> WhenAny(params IEnumerable<Task> tasks) => Task.WhenAny(tasks);

    private static ThreadDispatcherBase CurrentThreadDispatcher()
    {
        lock (ThreadDispatcherLock)
            return _cachedThreadDispatcherFunc?.Invoke() ?? DefaultThreadDispatcher();
    }

    // One for all delays: an engine dispatcher lives in the scene until it is disposed.
    private static ThreadDispatcherBase DefaultThreadDispatcher()
    {
        if (_defaultThreadDispatcher is null or { IsDisposed: true })
            _defaultThreadDispatcher = ReflectionHelper.TryResolve<ThreadDispatcherBase>(
                EngineDispatcherName,
                out var engine
            )
                ? engine
                : new ImmediateThreadDispatcher();
        return _defaultThreadDispatcher;
    }
}
