namespace Brisko.Core.Tasks;

/// <summary>
/// Starts each operation once every earlier one has ended, however it ended. Belongs to one thread; an operation that
/// waits for another one of its own lock waits for ever.
/// </summary>
public sealed class TaskLock
{
    private Task _last = Task.CompletedTask;

    /// <returns>A task that ends as the one does that the creator returns.</returns>
    public Task<T> Lock<T>(Func<Task<T>> taskCreator)
    {
        var earlier = _last;
        // Before the operation starts: it may ask for another one itself.
        var end = new TaskCompletionSource();
        _last = end.Task;
        var result = earlier.Callback(_ => taskCreator());
        result.Callback(_ => end.SetResult());
        return result;
    }
}
