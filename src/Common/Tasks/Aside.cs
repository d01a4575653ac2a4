namespace Lexaloo.Common.Tasks;

/// <summary>For work that takes so long that no frame may wait for it.</summary>
public static class Aside
{
    private static int _underWay;

    /// <summary>How long it takes depends on the machine. In tests time stands still meanwhile.</summary>
    public static bool IsBusy => Volatile.Read(ref _underWay) > 0;

    /// <param name="work">May touch nothing that a frame changes.</param>
    public static Task<T> Run<T>(Func<Task<T>> work)
    {
        var outcome = new TaskCompletionSource<T>();
        Interlocked.Increment(ref _underWay);
        Task.Run(async () =>
        {
            try
            {
                outcome.SetResult(await work());
            }
            catch (Exception e)
            {
                outcome.SetException(e);
            }
            // Whoever waits for it has been told by now.
            Interlocked.Decrement(ref _underWay);
        });
        return outcome.Task;
    }

    /// <summary>For work that others do on a thread of their own.</summary>
    public static Task Until(Task end) =>
        Run(async () =>
        {
            await end;
            return true;
        });

    /// <inheritdoc cref="Run{T}(Func{Task{T}})"/>
    public static Task<T> Run<T>(Func<T> work) => Run(() => Task.FromResult(work()));

    /// <inheritdoc cref="Run{T}(Func{Task{T}})"/>
    public static Task Run(Action work) =>
        Run(() =>
        {
            work();
            return true;
        });
}
