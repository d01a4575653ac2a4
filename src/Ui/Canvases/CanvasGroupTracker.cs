/*
 * Answers whether a group hides the object from a list gathered beforehand, so that a question
 * needs no climb through the tree. Collect fills the list on creation and after a change of
 * parent, up to the nearest tracker above; IsVisible asks that tracker about the rest.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Knows whether a group above hides its object.</summary>
public sealed class CanvasGroupTracker : Component
{
    private readonly List<Group> _groups = [];
    private CanvasGroupTracker? _parentTracker;

    /// <summary>
    /// Only an alpha of exactly 0 hides: 0.01 still counts as visible, and so does having no
    /// tracker above.
    /// </summary>
    public bool IsVisible() =>
        !_groups.Exists(static group => group.IsAlive() && group.Alpha == 0)
        && _parentTracker.OrNull()?.IsVisible() != false;

    protected override void OnCreated() => Collect();

    protected override void OnParentChanged() => Collect();

    // What lies above another tracker is that one's business.
    private void Collect()
    {
        _groups.Clear();
        _parentTracker = null;
        for (var at = Object; at is not null; at = at.Parent)
        {
            if (at != Object && at.Get<CanvasGroupTracker>() is { } tracker)
            {
                _parentTracker = tracker;
                return;
            }
            if (at.Get<Group>() is not { } group)
                continue;
            _groups.Add(group);
            // Nothing above such a group matters, so _parentTracker stays null as well.
            if (group.IgnoresParents)
                return;
        }
    }
}
