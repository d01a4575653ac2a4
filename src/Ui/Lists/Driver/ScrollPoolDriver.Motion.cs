using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Goes to an entry, and closes the gap that a removed one leaves.</summary>
public partial class ScrollPoolDriver
{
    private readonly List<Action> _removalAnimationCallbacks = [];
    private Tween? _scrolling;

    /// <param name="index">Beyond the last entry it means the last one.</param>
    /// <param name="onScrollComplete">Is told in any case, also when something else stops the list on its way.</param>
    public void ScrollToItemIndex(int index, Action? onScrollComplete = null, ScrollToParams? scrollToParams = null)
    {
        if (!IsInitialized)
        {
            Log<ScrollPoolDriver>.Error("Attempted to scroll to before initialize");
            return;
        }
        if (MustWait(() => ScrollToItemIndex(index, onScrollComplete, scrollToParams)))
            return;
        _scrolling?.Kill();
        _scrolling = null;
        EnsureItemPositions();
        if (_rects.Count == 0)
        {
            onScrollComplete?.Invoke();
            return;
        }
        ScrollRect!.Stop();
        scrollToParams ??= new();
        var target = OffsetFor(Math.Clamp(index, 0, _rects.Count - 1), scrollToParams.ViewPosition);
        if (scrollToParams.Duration <= 0)
        {
            ScrollTo(target);
            onScrollComplete?.Invoke();
            return;
        }
        Tween? scrolling = null;
        scrolling = _scrolling = Tweens
            .Value(() => ScrollRect!.Offset, ScrollTo, target, scrollToParams.Duration)
            .Ease(scrollToParams.Ease)
            .On(this)
            .WhenKilled(() =>
            {
                if (_scrolling == scrolling)
                    _scrolling = null;
                onScrollComplete?.Invoke();
            });
    }

    /// <summary>
    /// Hides the cell and moves up those behind it. Taking the entry from the data and drawing the list anew is up to
    /// whoever asks.
    /// </summary>
    public void RemoveItemByIndex(int index, Action? onComplete = null)
    {
        if (_removedItems.Contains(index))
        {
            Log<ScrollPoolDriver>.Error("Item with index {0} already removed", index);
            onComplete?.Invoke();
            return;
        }
        // A list that has changed since shows without it at once.
        if (_isStale)
        {
            onComplete?.Invoke();
            return;
        }
        StopGliding();
        EnsureItemPositions();
        if (!IsInitialized || index < 0 || index >= _rects.Count)
        {
            onComplete?.Invoke();
            return;
        }
        // What comes into sight as the gap closes.
        UpdateNewObjects(EndOf(index) - StartOf(index) + Spacing);
        _removedItems.Add(index);
        LayOut();
        if (onComplete is not null)
            _removalAnimationCallbacks.Add(onComplete);
        // One removal after the other ends together with the last.
        _tweenController.CancelTweensInProgress(_tweenController.State != ScrollPoolTweenState.AnimatingRemove);
        ScrollRect!.BeginManualControl();
        Locked = true;
        _tweenController.StartRemoveAnimation(
            index,
            _items,
            MinBufferedIndex,
            MaxBufferedIndex,
            _rects,
            HandleRemovalAnimationsComplete
        );
    }

    /// <summary>The same for the entry that a cell shows.</summary>
    public void RemoveItem(SceneObject cell, Action? onComplete = null)
    {
        var index = _items.Where(item => item.Value.Object == cell).Select(static item => (int?)item.Key);
        RemoveItemByIndex(index.FirstOrDefault() ?? -1, onComplete);
    }

    private void HandleRemovalAnimationsComplete()
    {
        var callbacks = _removalAnimationCallbacks.ToArray();
        _removalAnimationCallbacks.Clear();
        Locked = false;
        ScrollRect!.EndManualControl();
        foreach (var callback in callbacks)
            callback();
    }

    private void ScrollTo(float offset)
    {
        ScrollRect!.MoveTo(offset);
        if (Locked)
            UpdateObjects();
    }

    private float OffsetFor(int index, float viewPosition)
    {
        var scrollRect = ScrollRect!;
        // The first one has the room before it.
        if (index == 0 && viewPosition <= 0)
            return 0;
        var size = EndOf(index) - StartOf(index);
        var target = StartOf(index) - Math.Max(0, viewPosition) * (scrollRect.ViewportSize - size);
        if (IncludeAfterPaddingDuringScroll && viewPosition >= 1 && index == _rects.Count - 1)
            target += AfterPadding;
        // What runs across may come to rest with its last entry in front.
        var last = Axis == 1 ? scrollRect.ContentSize - scrollRect.ViewportSize : scrollRect.ContentSize;
        return Math.Clamp(target, 0, Math.Max(0, last));
    }
}
