namespace Brisko.Core.Tasks;

/// <summary>
/// Starts each operation once every earlier one has ended, however it ended. Belongs to one thread; an operation that
/// waits for another one of its own lock waits for ever.
/// </summary>
public sealed class TaskLock
{
    private Task last = Task.CompletedTask;

    /// <returns>A task that ends as the one does that the creator returns.</returns>
    public Task<T> Lock<T>(Func<Task<T>> taskCreator)
    {
        var result = last.Callback(_ => taskCreator());
        last = result;
        return result;
    }
}
