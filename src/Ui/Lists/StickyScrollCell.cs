/*
 * Shows its object at an edge of a list while the target cell is cut off or out of range on that
 * side, and deactivates it otherwise. A new scroller or target index, a scroll and a changed cell
 * range all lead to UpdatePosition, which works everything out anew from the list. Hidden names
 * the side; then the box is made as wide as the cells and docked there.
 */
using System.Numerics;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Stands for one cell of a long list at the edge behind which that one is out of sight.</summary>
public sealed class StickyScrollCell : Component, IEventSubscriber<CellRangeChangedEvent>
{
    private EventHandle<CellRangeChangedEvent>? _cellRangeChanged;
    /// <summary>
    /// Taken at the first update and kept, since each update resizes the box and the next still
    /// needs its first length.
    /// </summary>
    private Vector2? _originalSize;

    public ScrollPoolDriver? Scroller
    {
        get;
        set
        {
            // The old list must lose the handler before the field changes, or it would go on
            // calling this cell.
            field?.ScrollRect?.OnValueChanged.Raised -= HearScrolled;
            field = value;
            field?.ScrollRect?.OnValueChanged.Raised += HearScrolled;
            UpdatePosition();
        }
    }

    /// <summary>The place of that cell in the list; -1 for none.</summary>
    public int TargetIndex
    {
        get;
        set
        {
            field = value;
            UpdatePosition();
        }
    } = -1;

    public void OnEvent(CellRangeChangedEvent eventData)
    {
        if (eventData.SourceDriver == Scroller)
            UpdatePosition();
    }

    protected override void OnCreated() => GameEventBus.Instance.Subscribe(this, ref _cellRangeChanged);

    protected override void OnDestroyed()
    {
        // Goes through the setter, which takes the handler off the list.
        Scroller = null;
        GameEventBus.Instance.Unsubscribe(ref _cellRangeChanged);
    }

    private void HearScrolled(Vector2 position) => UpdatePosition();

    private void UpdatePosition()
    {
        if (Box is not { } box || Scroller is not { ScrollRect: { } scrollRect } list)
            return;
        var size = _originalSize ??= box.Area.Size;
        var (isBefore, isAfter) = Hidden(list);
        // The list's scroll handler is a plain delegate, so it still runs while this object is
        // inactive and can bring it back.
        Object.Active = isBefore || isAfter;
        if (!Object.Active)
            return;
        // As wide as the cells, which may leave room at both sides.
        var across = 1 - scrollRect.Axis;
        var width = list.ItemParent!.Area.Size[across] - 2 * list.SidePadding;
        // Contents 400 wide with a side padding of 20 give a width of 360; in a view 400 wide, 20
        // remain on each side.
        var side = (list.ViewRegion!.Area.Size[across] - width) / 2;
        var corner = across == 0 ? new Vector2(side, 0) : new Vector2(0, -side);
        UILayoutUtilities.AlignAxisWithOrthogonalFlex(box, scrollRect.Axis, size, corner);
        box.SetSize(across, width);
        var edge =
            scrollRect.Axis == 1 ? (isBefore ? Edge.Top : Edge.Bottom)
            : isBefore ? Edge.Left
            : Edge.Right;
        box.Dock(edge, 0, size[scrollRect.Axis]);
    }

    // A cell that is seen in part counts as hidden too.
    private (bool IsBefore, bool IsAfter) Hidden(ScrollPoolDriver list)
    {
        if (TargetIndex < 0 || TargetIndex >= list.Length || list.MinIndex > list.MaxIndex)
            return (false, false);
        var isCut = !list.IsItemVisible(TargetIndex, 1);
        // With cells 3 to 7 in range, target 2 is before and 9 is after, while 3 and 7 count only
        // when cut. If a single cell is in range and cut, before wins, so the two are never both
        // true.
        var isBefore = TargetIndex < list.MinIndex || TargetIndex == list.MinIndex && isCut;
        return (isBefore, !isBefore && (TargetIndex > list.MaxIndex || TargetIndex == list.MaxIndex && isCut));
    }
}
