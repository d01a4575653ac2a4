using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Tells each of its objects whether the state is one of its own.</summary>
public abstract class UIStateSwitchBinderBase : UIStateBinderBase
{
    private OrderedDictionary<SceneObject, HashSet<string>>? _data;
    private HashSet<string> _states = [];

    [Set]
    public List<StateObjectArrayPair> Array { get; set; } = [];

    /// <summary>Short for the states of a yes or no.</summary>
    [Set]
    public List<SceneObject?> WhenTrue { get; set; } = [];

    [Set]
    public List<SceneObject?> WhenFalse { get; set; } = [];

    /// <summary>Stands in for a state that has no objects.</summary>
    [Set, BoundState]
    public string DefaultState { get; set; } = "";

    protected abstract void Process(SceneObject go, bool active);

    protected override void OnStateChanged(object stateObject)
    {
        var data = _data ??= BuildData();
        var state = TextOf(stateObject);
        if (!_states.Contains(state))
            state = DefaultState;
        foreach (var (item, states) in data)
        {
            if (item.IsAlive())
                Process(item, states.Contains(state));
        }
    }

    protected override void OnEdited()
    {
        _data = null;
        base.OnEdited();
    }

    private OrderedDictionary<SceneObject, HashSet<string>> BuildData()
    {
        var data = new OrderedDictionary<SceneObject, HashSet<string>>();
        var rows = Array.Select(static row => (row.State, row.GameObjects));
        foreach (var (state, items) in rows.Append((bool.TrueString, WhenTrue)).Append((bool.FalseString, WhenFalse)))
        foreach (var item in items)
        {
            if (!item.IsAlive())
                continue;
            if (!data.TryGetValue(item, out var states))
                data.Add(item, states = []);
            states.Add(state);
        }
        _states = [.. data.Values.SelectMany(static states => states)];
        return data;
    }
}
