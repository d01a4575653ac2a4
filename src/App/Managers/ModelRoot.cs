using Brisko.Core;
using Brisko.ObservableFramework;
using Brisko.Schedulers;

namespace Lexaloo.App;

/// <summary>
/// All managers of the running app. View models reach them here by name; a manager has what it needs from its
/// constructor.
/// </summary>
public sealed class ModelRoot(Plenk plenk, ManagerTable table, Scheduler realtimeScheduler) : IDisposable
{
    private static readonly Observable<ModelRoot?> Current = new(null);

    private readonly OrderedDictionary<Type, object> _managers = [];
    private readonly Stack<Type> _underConstruction = [];
    private Type? _turn;

    /// <summary>None before all managers are made, and after the end.</summary>
    public static ModelRoot? Instance => Current.Value;

    /// <summary>For those who are there before the managers are.</summary>
    public static IReadOnlyObservable<ModelRoot?> WhenMade => Current;

    public Plenk Plenk { get; } = plenk;

    /// <summary>Runs on while the game's own time stands still.</summary>
    public Scheduler RealtimeScheduler { get; } = realtimeScheduler;

    public Observable<bool> IsOnline { get; } = new(false);

    public Observable<bool> AllManagersInitialized { get; } = new(false);

    /// <summary>In the order in which they were made.</summary>
    public IEnumerable<object> Managers => _managers.Values;

    /// <summary>Makes all managers that the table has, in the order of the names; none may need a later one.</summary>
    public void MakeAll(IEnumerable<string> order)
    {
        foreach (var name in order)
            if (table.Find(name) is { } type)
                Get(_turn = type);
        _turn = null;
        Current.Value = this;
    }

    /// <summary>Makes it first, with all that it needs, if that hasn't happened.</summary>
    public T Get<T>()
        where T : class => (T)Get(typeof(T));

    /// <summary>The manager that serves an interface; none when its feature isn't there.</summary>
    public T? Find<T>()
        where T : class => table.FindServing(typeof(T)) is { } type ? (T)Get(type) : null;

    public void Dispose()
    {
        foreach (var manager in _managers.Values.Reverse().OfType<IDisposable>())
            manager.Dispose();
        Current.Value = null;
    }

    private object Get(Type type)
    {
        if (_managers.TryGetValue(type, out var made))
            return made;
        if (_turn is not null && type != _turn)
            throw new InvalidOperationException($"{_turn.Name} needs {type.Name}, which is made later.");
        if (_underConstruction.Contains(type))
            throw new InvalidOperationException(
                $"{string.Join(" needs ", _underConstruction.Reverse().Append(type).Select(link => link.Name))}"
            );
        _underConstruction.Push(type);
        var manager = table.Make(type, this);
        _underConstruction.Pop();
        _managers.Add(type, manager);
        return manager;
    }
}
