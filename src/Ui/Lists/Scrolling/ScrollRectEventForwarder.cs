/*
 * Passes pointer events on to one component further up the object tree. Initialize has to set that
 * target and the mode first; without a target no drag begins to be forwarded. The start of a drag
 * is judged by its direction since the press, and the set of fingers carries that decision to the
 * later drag and end events. The Try methods return true when the event was taken over from the
 * caller.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Hands drags that run another way to whatever further up takes drags.</summary>
public sealed class ScrollRectEventForwarder
{
    /// <summary>The fingers whose drags were handed on.</summary>
    private readonly HashSet<int> _fingers = [];
    private Component? _target;
    private ScrollForwardingMode _mode;

    /// <summary>Takes the nearest object above that handles drags.</summary>
    public void Initialize(SceneObject primary, ScrollForwardingMode scrollForwardingMode)
    {
        _mode = scrollForwardingMode;
        _target = null;
        for (var at = primary.Parent; at is not null && _target is null; at = at.Parent)
        {
            foreach (var component in at.GetAll<IDrag>())
            {
                // A conflict manager takes drags too, but hands them to lists below it, so as a
                // target it could send a drag back down.
                if (component is not LiteScrollRectConflictManager)
                    _target ??= component as Component;
            }
        }
    }

    public void Initialize(Component knownParent, ScrollForwardingMode scrollForwardingMode) =>
        (_target, _mode) = (knownParent, scrollForwardingMode);

    /// <summary>The one further up sees the press too.</summary>
    public bool TryForwardInitializePotentialDrag(PointerEvent eventData)
    {
        if (_target.OrNull() is not IPotentialDrag target)
            return false;
        target.OnInitializePotentialDrag(eventData);
        return true;
    }

    /// <summary>Decides for the whole drag of this finger.</summary>
    public bool TryForwardBeginDrag(PointerEvent eventData)
    {
        // A finger left over from a drag that never got its end must not bring the old decision
        // into this one.
        _fingers.Remove(eventData.Finger);
        if (_target.OrNull() is not IBeginDrag target || !IsSupported(eventData.Position - eventData.PressPosition))
            return false;
        _fingers.Add(eventData.Finger);
        target.OnBeginDrag(eventData);
        return true;
    }

    public bool TryForwardDrag(PointerEvent eventData)
    {
        if (!_fingers.Contains(eventData.Finger))
            return false;
        (_target.OrNull() as IDrag)?.OnDrag(eventData);
        // True even if the target has gone meanwhile: the drag was given away at its start and
        // doesn't come back halfway.
        return true;
    }

    public bool TryForwardEndDrag(PointerEvent eventData)
    {
        // Removing both tests and cleans up, so a second end for the same finger returns false.
        if (!_fingers.Remove(eventData.Finger))
            return false;
        (_target.OrNull() as IEndDrag)?.OnEndDrag(eventData);
        return true;
    }

    /// <summary>A list that can't move leaves the wheel to this one.</summary>
    public bool TryForwardScroll(PointerEvent eventData)
    {
        if (!IsSupported(eventData.Wheel) || _target.OrNull() is not IScrolled target)
            return false;
        if (target is LiteScrollRect list && list.IsScrollingDisabled())
            return false;
        target.OnScroll(eventData);
        return true;
    }

    /// <summary>
    /// Both comparisons are strict, so an even movement such as (5, 5), or none at all, passes only
    /// in the mode All.
    /// </summary>
    private bool IsSupported(Vector2 way) =>
        _mode switch
        {
            ScrollForwardingMode.Horizontal => MathF.Abs(way.X) > MathF.Abs(way.Y),
            ScrollForwardingMode.Vertical => MathF.Abs(way.X) < MathF.Abs(way.Y),
            _ => true,
        };
}
