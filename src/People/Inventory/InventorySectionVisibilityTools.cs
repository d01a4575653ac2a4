using Lexaloo.Board;
using Lexaloo.Common.Scenes;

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
        var window = RectTransformUtils.GetWorldSpaceRect(_scroll.Viewport!);
        foreach (var cell in _scroll.Object.Below<ViewModelBase>())
            if (
                cell is IViewableCustomization viewable
                && RectTransformUtils.GetWorldSpaceRect(cell.Box!).Overlaps(window)
            )
                viewable.DelayedMarkViewed();
    }
}
