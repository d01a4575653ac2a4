namespace Lightbox;

/// <summary>
/// A counted share in a load. It is valid until the last share is released; the asset lives as long as that.
/// </summary>
public readonly struct Handle<T> : IWait
    where T : class
{
    private readonly LoadOperation? _operation;

    internal Handle(LoadOperation operation) => _operation = operation;

    public bool IsValid => _operation is { Users: > 0 };
    public LoadStatus Status => _operation?.Status ?? LoadStatus.Failed;
    public bool IsDone => Status != LoadStatus.Running;
    public float Progress => _operation?.Progress ?? 0;
    public T? Result => _operation?.Result as T;
    public Exception? Error => _operation?.Error;

    /// <summary>Ends with the asset, or with the error.</summary>
    public Task<T?> Task => Await(_operation);

    bool IWait.IsOver => IsDone;

    /// <summary>Raised on the stage's thread; at once when it is done already.</summary>
    public void WhenDone(Action<Handle<T>> action)
    {
        var handle = this;
        _operation?.WhenDone(() => action(handle));
    }

    /// <summary>Blocks the stage until this is done; other loads may finish meanwhile.</summary>
    public T? WaitInPlace()
    {
        if (_operation is { } operation)
            Stage.Current.Content.WaitFor(operation);
        return Result;
    }

    /// <summary>A share for another owner, who releases it too.</summary>
    public Handle<T> Share()
    {
        if (!IsValid)
            throw new InvalidOperationException("The last share of this load was released.");
        _operation!.AddUser();
        return this;
    }

    public void Release() => _operation?.RemoveUser();

    private static async Task<T?> Await(LoadOperation? operation) =>
        operation is null ? null : await operation.Task as T;
}
