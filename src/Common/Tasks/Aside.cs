namespace Lexaloo.Common.Tasks;

/// <summary>
/// For work that takes so long that no frame may wait for it. However fast it was, who began it in a frame hears of its end
/// with a later one.
/// </summary>
public static class Aside
{
    /// <param name="work">May touch nothing that a frame changes.</param>
    public static Task<T> Run<T>(Func<Task<T>> work)
    {
        var (frames, outcome) = (SynchronizationContext.Current, new TaskCompletionSource<T>());
        Task.Run(work)
            .ContinueWith(
                end =>
                {
                    if (frames is null)
                        outcome.SetFromTask(end);
                    else
                        frames.Post(_ => outcome.SetFromTask(end), null);
                },
                TaskScheduler.Default
            );
        return outcome.Task;
    }

    /// <inheritdoc cref="Run{T}(Func{Task{T}})"/>
    public static Task Run(Func<Task> work) =>
        Run(async () =>
        {
            await work();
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
