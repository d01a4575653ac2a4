/*
 * Remembers the state and groups of the last call and applies them to the groups it knows and to
 * each that joins later; before the first call, groups are left as they are.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Decides which screens can be touched, though all go on.</summary>
public sealed class GraphicRaycasterManager : Component
{
    private readonly List<GraphicRaycasterGroup> _groups = [];
    private RaycasterGroup[]? _lastGroups;
    private bool _lastState;

    public void SetGroupStatesAndOppositeToOthers(bool state, params RaycasterGroup[] groups)
    {
        (_lastState, _lastGroups) = (state, groups);
        foreach (var group in _groups)
            Update(group);
    }

    internal void AddGraphicRaycasterGroup(GraphicRaycasterGroup group)
    {
        _groups.Add(group);
        Update(group);
    }

    internal void RemoveGraphicRaycasterGroup(GraphicRaycasterGroup group) => _groups.Remove(group);

    private void Update(GraphicRaycasterGroup group)
    {
        // With state false and groups [A], A gives true == false and goes off; the others give
        // false == false and go on.
        if (_lastGroups is not null)
            group.SetAllGraphicRaycasterStates(_lastGroups.Contains(group.RaycasterGroup) == _lastState);
    }
}
