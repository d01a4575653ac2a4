using System.Numerics;
using Lexaloo.Board;
using Lexaloo.Common.Scenes;

namespace Lexaloo.People;

/// <summary>Things count as seen when they have been before the player's eyes for a while, wherever he has scrolled.</summary>
internal sealed class InventorySectionVisibilityTools
{
    /// <summary>Until the cells are in their places.</summary>
    private const float SecondsToArrange = 0.1f;

    private readonly LiteScrollRect _scroll;
    private readonly LiteScrollRect? _page;
    private Tween? _next;

    public InventorySectionVisibilityTools(LiteScrollRect scroll)
    {
        (_scroll, _page) = (scroll, scroll.Object.Parent?.Above<LiteScrollRect>());
        scroll.OnValueChanged.Raised += OnScrolled;
        _page?.OnValueChanged.Raised += OnScrolled;
    }

    public void DelayedMarkAllVisibleItemAsSeen()
    {
        if (_next is not { IsActive: true })
            _next = Tweens.Call(SecondsToArrange, MarkAllVisibleItems);
    }

    /// <summary>The row goes, and the page may stay.</summary>
    public void End() => _page?.OnValueChanged.Raised -= OnScrolled;

    private void OnScrolled(Vector2 position) => DelayedMarkAllVisibleItemAsSeen();

    private void MarkAllVisibleItems()
    {
        // The page also scrolls while another part of it shows.
        if (!_scroll.IsAlive() || !_scroll.Object.IsActive)
            return;
        foreach (var cell in _scroll.Object.Below<ViewModelBase>())
            if (cell is IViewableCustomization viewable && IsIn(_scroll, cell) && (_page is null || IsIn(_page, cell)))
                viewable.DelayedMarkViewed();
    }

    private static bool IsIn(LiteScrollRect list, ViewModelBase cell) =>
        RectTransformUtils.GetWorldSpaceRect(cell.Box!).Overlaps(RectTransformUtils.GetWorldSpaceRect(list.Viewport!));
}
