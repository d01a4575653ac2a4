namespace Lightbox;

/// <summary>One load, shared by all handles to it.</summary>
internal sealed class LoadOperation
{
    private readonly ContentSystem _content;
    private readonly ContentLocation? _location;
    private readonly IContentProvider? _provider;
    private readonly Action<object>? _release;
    private LoadOperation[] _dependencies = [];
    private TaskCompletionSource<object?>? _task;
    private Action? _completed;
    private int _missing;

    /// <summary>One that was over before it began.</summary>
    public LoadOperation(ContentSystem content, object? asset, Exception? error)
    {
        _content = content;
        (Status, Result, Error) = (error is null ? LoadStatus.Succeeded : LoadStatus.Failed, asset, error);
    }

    /// <summary>One that somebody else carries out.</summary>
    public LoadOperation(ContentSystem content, Action<object>? release)
    {
        _content = content;
        _release = release;
    }

    public LoadOperation(ContentSystem content, ContentLocation location, IContentProvider provider)
    {
        _content = content;
        _location = location;
        _provider = provider;
        _release = asset => provider.Release(location, asset);
    }

    public LoadStatus Status { get; private set; }
    public object? Result { get; private set; }
    public Exception? Error { get; private set; }

    /// <summary>What is missing needs nothing but files of this machine.</summary>
    public bool IsRunningFromFiles =>
        Status == LoadStatus.Running
        && _provider is { ReadsFiles: true }
        && Array.TrueForAll(_dependencies, needed => needed.Status != LoadStatus.Running || needed.IsRunningFromFiles);

    /// <summary>Ends whatever the stage does meanwhile.</summary>
    public bool CanBeWaitedFor => Status != LoadStatus.Running || IsRunningFromFiles;

    /// <summary>How many handles were given out and not released.</summary>
    public int Users { get; private set; }

    public float Progress =>
        Status != LoadStatus.Running ? 1
        : _dependencies.Length == 0 ? 0
        : _dependencies.Sum(dependency => dependency.Progress) / (_dependencies.Length + 1);

    public Task<object?> Task
    {
        get
        {
            if (_task is null)
            {
                _task = new();
                WhenDone(FinishTask);
            }
            return _task.Task;
        }
    }

    public void Start()
    {
        _dependencies = [.. _location!.Dependencies.Select(_content.Load)];
        _missing = _dependencies.Length;
        if (_missing == 0)
            Provide();
        foreach (var dependency in _dependencies)
            dependency.WhenDone(TakeDependency);
    }

    /// <summary>Calls at once when it is done already.</summary>
    public void WhenDone(Action action)
    {
        if (Status == LoadStatus.Running)
            _completed += action;
        else
            action();
    }

    public void AddUser() => Users++;

    public void RemoveUser()
    {
        if (Users == 0 || --Users > 0)
            return;
        if (_location is not null)
            _content.Forget(_location, this);
        if (Result is not null)
            _release?.Invoke(Result);
        Result = null;
        foreach (var dependency in _dependencies)
            dependency.RemoveUser();
    }

    private void TakeDependency()
    {
        if (--_missing == 0)
            Provide();
    }

    private void Provide()
    {
        if (Array.Find(_dependencies, dependency => dependency.Status == LoadStatus.Failed) is { } failed)
        {
            Complete(null, failed.Error);
            return;
        }
        var request = new ProvideRequest(
            _location!,
            Array.ConvertAll(_dependencies, dependency => dependency.Result),
            (asset, error) => _content.Run(() => Complete(asset, error))
        );
        try
        {
            LoadContext.Run(_content.Context, () => _provider!.Provide(request));
        }
        catch (Exception error)
        {
            Complete(null, error);
        }
    }

    public void Complete(object? asset, Exception? error)
    {
        if (Status != LoadStatus.Running)
            return;
        if (Users == 0)
        {
            // Released while it was under way.
            if (asset is not null)
                _release?.Invoke(asset);
            asset = null;
            error ??= new OperationCanceledException();
        }
        (Result, Error) = (asset, error);
        Status = error is null ? LoadStatus.Succeeded : LoadStatus.Failed;
        // The next one who asks gets another try.
        if (error is not null && _location is not null)
            _content.Forget(_location, this);
        if (error is not null and not OperationCanceledException)
            HostLog.Error($"{_location?.Key ?? "Something"} can't be loaded: {error.Message}");
        foreach (var action in _completed?.GetInvocationList() ?? [])
        {
            try
            {
                ((Action)action)();
            }
            catch (Exception failure)
            {
                HostLog.Exception(failure);
            }
        }
        _completed = null;
    }

    private void FinishTask()
    {
        if (Error is null)
            _task!.SetResult(Result);
        else
            _task!.SetException(Error);
    }
}
