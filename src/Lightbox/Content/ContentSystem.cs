using System.Collections.Concurrent;

namespace Lightbox;

/// <summary>Loads each asset once for all who ask for it, and lets go of it when nobody uses it any more.</summary>
internal sealed class ContentSystem(SynchronizationContext stage)
{
    private readonly Dictionary<ContentLocation, LoadOperation> _loads = [];
    private readonly BlockingCollection<Action> _answers = [];
    private readonly Thread _thread = Thread.CurrentThread;
    private LoadContext? _context;

    /// <summary>Where providers go on after what they await, so that whoever waits for a load carries on with it.</summary>
    public LoadContext Context => _context ??= new(this);

    /// <summary>Asked in order; the first that knows a key wins.</summary>
    public List<IContentLocator> Locators { get; } = [];
    public List<IContentProvider> Providers { get; } = [];

    /// <summary>What shows in the place of an asset that can't be loaded, by type.</summary>
    public Dictionary<Type, Func<object>> StandIns { get; } = [];

    public LoadOperation Load(object key, Type type)
    {
        foreach (var locator in Locators)
        {
            if (locator.Locate(key, type, out var found))
                return Load(found[0]);
        }
        return Fail(key, new FileNotFoundException($"there is no {type.Name} at this address"));
    }

    /// <returns>A load that counts one more user.</returns>
    public LoadOperation Load(ContentLocation location)
    {
        if (!_loads.TryGetValue(location, out var load))
        {
            var provider = Providers.Find(provider =>
                provider.Id == location.ProviderId && provider.CanProvide(location.Type, location)
            );
            if (provider is null)
                return Fail(location.Key, new NotSupportedException($"nothing provides a {location.Type.Name}"));
            load = new LoadOperation(this, location, provider);
            _loads.Add(location, load);
            load.AddUser();
            load.Start();
            return load;
        }
        load.AddUser();
        return load;
    }

    /// <returns>A load that is over.</returns>
    public LoadOperation End(object? asset, Exception? error)
    {
        var load = new LoadOperation(this, asset, error);
        load.AddUser();
        return load;
    }

    /// <returns>A load that ends as the work does.</returns>
    public LoadOperation Follow<T>(Task<T> work, Action<T>? release)
        where T : class
    {
        var load = new LoadOperation(this, asset => release?.Invoke((T)asset));
        load.AddUser();
        work.ContinueWith(
            ended =>
            {
                var error = ended.IsCanceled ? new OperationCanceledException() : ended.Exception?.InnerException;
                Run(() => load.Complete(error is null ? ended.Result : null, error));
            },
            CancellationToken.None,
            TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default
        );
        return load;
    }

    /// <summary>For what lasts as long as the stage and has to be there at once.</summary>
    public T? LoadNow<T>(string address)
        where T : class
    {
        var load = Load(address, typeof(T));
        WaitFor(load);
        return load.Result as T;
    }

    public void Forget(ContentLocation location, LoadOperation load) =>
        ((ICollection<KeyValuePair<ContentLocation, LoadOperation>>)_loads).Remove(new(location, load));

    /// <summary>Runs an answer on the stage's thread: now when it comes from there, else with the next frame.</summary>
    public void Run(Action answer)
    {
        if (Thread.CurrentThread == _thread)
        {
            LoadContext.Run(stage, answer);
            return;
        }
        _answers.Add(answer);
        stage.Post(static content => ((ContentSystem)content!).RunAnswers(), this);
    }

    public void WaitFor(LoadOperation load)
    {
        if (!load.CanBeWaitedFor)
            throw new InvalidOperationException(
                "Work of the app may need the stage, which would wait for it for ever."
            );
        while (load.Status == LoadStatus.Running)
            _answers.Take()();
    }

    /// <summary>For work that goes on with answers from other threads.</summary>
    public void WaitFor(Task work)
    {
        while (!work.IsCompleted)
            _answers.Take()();
    }

    /// <summary>Something is on its way, from wherever it comes.</summary>
    public bool IsLoading => _loads.Values.Any(static load => load.Status == LoadStatus.Running);

    /// <returns>Whether there were any.</returns>
    public bool RunAnswers()
    {
        var hasRun = false;
        for (; _answers.TryTake(out var answer); hasRun = true)
            answer();
        return hasRun;
    }

    /// <summary>Ends all loads that need nothing but files of this machine.</summary>
    public void WaitForFiles()
    {
        while (_loads.Values.FirstOrDefault(static load => load.IsRunningFromFiles) is { } load)
            WaitFor(load);
    }

    private LoadOperation Fail(object key, Exception error)
    {
        HostLog.Error($"{key} can't be loaded: {error.Message}");
        return End(null, error);
    }
}
