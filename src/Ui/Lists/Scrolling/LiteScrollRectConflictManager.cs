/*
 * Decides whether a drag belongs to the list on this object or to a list nested below it. The
 * press picks the first other list under the pointer, and the start of the drag keeps it only if
 * the movement runs mainly along its axis. While the inner list has the drag, the outer one is
 * disabled; the end of the drag enables it again.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets lists on a list have the drags that run their way.</summary>
public sealed class LiteScrollRectConflictManager : Component, IPotentialDrag, IBeginDrag, IDrag, IEndDrag
{
    private LiteScrollRect? _own;
    private LiteScrollRect? _target;

    public void OnInitializePotentialDrag(PointerEvent eventData)
    {
        _target = Object
            .Below<LiteScrollRect>()
            .FirstOrDefault(inner =>
                inner != _own && inner.Box?.Contains(eventData.Position, eventData.PressCamera) == true
            );
        _target?.OnInitializePotentialDrag(eventData);
    }

    public void OnBeginDrag(PointerEvent eventData)
    {
        var way = Vector2.Abs(eventData.Position - eventData.PressPosition);
        // With an inner axis of 0 and an outer one of 1, a movement of (3, 10) stays with the
        // outer list, since 3 <= 10; (10, 3) goes inside.
        if (_own is null || _target is null || _target.Axis == _own.Axis || way[_target.Axis] <= way[_own.Axis])
        {
            _target = null;
            return;
        }
        _own.Enabled = false;
        _target.OnBeginDrag(eventData);
    }

    public void OnDrag(PointerEvent eventData) => _target.OrNull()?.OnDrag(eventData);

    public void OnEndDrag(PointerEvent eventData)
    {
        if (_target is null)
            return;
        _own?.Enabled = true;
        _target.OrNull()?.OnEndDrag(eventData);
        _target = null;
    }

    protected override void OnStarted() => _own = Object.Get<LiteScrollRect>();
}
