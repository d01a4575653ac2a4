using Brisko.Core;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.Schedulers;
using Lexaloo.Common.Events;
using Lexaloo.Common.Loading;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;

namespace Lexaloo.App;

/// <summary>
/// All managers of the running app. View models reach them here by name; a manager has what it needs from its
/// constructor.
/// </summary>
public sealed class ModelRoot(Plenk plenk, ManagerTable table, Scheduler realtimeScheduler) : IDisposable
{
    private static readonly Observable<ModelRoot?> Current = new(null);

    private readonly OwnThread _thread = new();
    private readonly OrderedDictionary<Type, object> _managers = [];
    private readonly Dictionary<Type, Type?> _serving = [];
    private readonly Stack<Type> _underConstruction = [];
    private ManagerOrder _order = ManagerOrder.None;
    private ITickedManager[]? _ticked;
    private Type? _turn;

    /// <summary>None before all managers are made, and after the end.</summary>
    public static ModelRoot? Instance => Current.Value;

    /// <summary>For those who are there before the managers are.</summary>
    public static IReadOnlyObservable<ModelRoot?> WhenMade => Current;

    public Plenk Plenk { get; } = plenk;

    /// <summary>Tells how long something takes: it goes on in a minimized window and in a sleep, and nobody sets it.</summary>
    public Scheduler RealtimeScheduler { get; } = realtimeScheduler;

    public Observable<bool> IsOnline { get; } = new(false);

    public Observable<bool> AllManagersInitialized { get; } = new(false);

    /// <summary>In the order in which they were made.</summary>
    public IEnumerable<object> Managers => _managers.Values;

    /// <inheritdoc cref="MakeEach"/>
    public void MakeAll(ManagerOrder order)
    {
        foreach (var _ in MakeEach(order)) { }
    }

    /// <summary>
    /// Makes all managers that the table has, one after the other; none may need a later one, nor hear anything before all
    /// are there.
    /// </summary>
    public IEnumerable<object> MakeEach(ManagerOrder order)
    {
        _order = order;
        LoadingProfiler.Instance.BeginProfilingInjectables();
        foreach (var name in order.Made)
            if (table.Find(name) is { } type)
                yield return Get(_turn = type);
        _turn = null;
        // Managers that the order doesn't name may need all others.
        if (order.Made.Length > 0)
            foreach (var type in table.All)
                yield return Get(type);
        Current.Value = this;
        LoadingProfiler.Instance.EndProfilingInjectables();
        GameEventBus.Instance.Dispatch(new ManagersAllCreatedEvent());
    }

    /// <summary>Makes it first, with all that it needs, if that hasn't happened.</summary>
    public T Get<T>()
        where T : class => (T)Get(typeof(T));

    /// <summary>The manager that serves an interface; none when its feature isn't there.</summary>
    public T? Find<T>()
        where T : class
    {
        if (!_serving.TryGetValue(typeof(T), out var type))
            _serving[typeof(T)] = type = table.FindServing(typeof(T));
        return type is null ? null : (T)Get(type);
    }

    /// <summary>For one manager alone. It repeats itself when the kit's does.</summary>
    public Random NewChance() => new(Plenk.Get<Random>().Next());

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        TimeUtils.FollowDevice();
        foreach (var manager in _ticked ??= [.. InOrder<ITickedManager>(_order.Ticked)])
            manager.Update();
    }

    /// <summary>The app goes to the background, or comes back.</summary>
    public void HandleApplicationPause(bool isPaused)
    {
        // The player may turn the device's clock meanwhile.
        TimeUtils.ShouldRevalidateClientServerOffset = true;
        try
        {
            foreach (var manager in InOrder<IPausedManager>(_order.Paused))
                manager.HandleApplicationPause(isPaused);
            if (isPaused)
                LocalStorageService.Instance.SaveNow().DoNotAwait(Log<ModelRoot>.Instance);
            else if (Find<IAdOnScreen>() is not { WasShownJustNow: true })
                GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        }
        catch (Exception e)
        {
            Log<ModelRoot>.Error(e, "{0} failed", nameof(HandleApplicationPause));
        }
    }

    public void Dispose()
    {
        // Managers empty their models when they end.
        LocalStorageService.Instance.Finish();
        foreach (var manager in InOrder<IDisposable>(_order.Disposed, others: _managers.Values.Reverse()))
            manager.Dispose();
        Current.Value = null;
    }

    /// <summary>Those that the order names, then the others.</summary>
    private IEnumerable<T> InOrder<T>(string[] names, IEnumerable<object>? others = null)
    {
        var places = names.Index().ToDictionary(place => place.Item, place => place.Index);
        return (others ?? _managers.Values)
            .OfType<T>()
            .OrderBy(manager => places.GetValueOrDefault(manager!.GetType().Name, int.MaxValue));
    }

    private object Get(Type type)
    {
        if (_thread.Only(_managers).TryGetValue(type, out var made))
            return made;
        if (_turn is not null && type != _turn)
            throw new InvalidOperationException(
                _order.Made.Contains(type.Name)
                    ? $"{_turn.Name} needs {type.Name}, which is made later."
                    : $"{_turn.Name} needs {type.Name}, which the start order doesn't name: it is made after all others."
            );
        if (_underConstruction.Contains(type))
            throw new InvalidOperationException(
                $"{string.Join(" needs ", _underConstruction.Reverse().Append(type).Select(link => link.Name))}"
            );
        _underConstruction.Push(type);
        try
        {
            var manager = table.Make(type, this);
            _managers.Add(type, manager);
            _ticked = null;
            return manager;
        }
        finally
        {
            _underConstruction.Pop();
        }
    }
}
