using System.Numerics;
using Lexaloo.Board;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.People;

/// <summary>Things count as seen when they have been before the player's eyes for a while, wherever he has scrolled.</summary>
internal sealed class InventorySectionVisibilityTools
{
    /// <summary>Until the cells are in their places.</summary>
    private const float SecondsToArrange = 0.1f;

    private readonly LiteScrollRect _scroll;
    private Tween? _next;

    public InventorySectionVisibilityTools(LiteScrollRect scroll)
    {
        _scroll = scroll;
        scroll.OnValueChanged.Raised += _ => DelayedMarkAllVisibleItemAsSeen();
    }

    public void DelayedMarkAllVisibleItemAsSeen()
    {
        if (_next is not { IsActive: true })
            _next = Tweens.Call(SecondsToArrange, MarkAllVisibleItems);
    }

    private void MarkAllVisibleItems()
    {
        if (!_scroll.IsAlive())
            return;
        var window = AreaOf(_scroll.Viewport!);
        foreach (var cell in _scroll.Object.Below<StickerCellViewModel>())
            if (AreaOf(cell.Box!).Overlaps(window))
                cell.DelayedMarkViewed();
    }

    private static Area AreaOf(Box box)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.Corners(corners);
        return Area.Between(new(corners[0].X, corners[0].Y), new(corners[2].X, corners[2].Y));
    }
}
