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
        var result = _last.Callback(_ => taskCreator());
        _last = result;
        return result;
    }
}
