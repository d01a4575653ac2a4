/*
 * Adds and releases cells as the list moves. UpdateObjects first lets UpdateNewObjects add what is
 * missing near the visible part, then UpdateKnownObjects walks the cells there are, returns those
 * too far away to their pools and works out both ranges anew. Kept, which reaches BufferSize
 * beyond the view, decides which cells exist; Seen decides which are visible. _items, _entries and
 * _buffered have to change together, as AddCell does it.
 */
using Brisko.Core.QLogger;
using Lexaloo.Common.Events;
using Lexaloo.Common.Pools;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The cells that there are. Those out of sight go back to their pools, and come out again for others.</summary>
public partial class ScrollPoolDriver
{
    /// <summary>
    /// An empty range, upside down so that a loop over it doesn't run and the first index replaces
    /// both ends: With(Nothing, 5) is (5, 5).
    /// </summary>
    private static readonly (int Min, int Max) Nothing = (int.MaxValue, int.MinValue);

    private readonly Dictionary<int, PoolObject> _items = [];
    /// <summary>
    /// The indices last reported as visible.
    /// </summary>
    private readonly HashSet<int> _visibleItems = [];
    private (int Min, int Max) _buffered = Nothing;
    private (int Min, int Max) _visible = Nothing;
    private bool _isFilling;

    /// <summary>Of the cells that there are.</summary>
    public int MinBufferedIndex => _buffered.Min;

    public int MaxBufferedIndex => _buffered.Max;

    /// <summary>Of the cells in sight; larger than the last one when there is none.</summary>
    public int MinIndex => _visible.Min;

    public int MaxIndex => _visible.Max;

    /// <param name="thresholdOverride">The share of it that must be seen.</param>
    public bool IsItemVisible(int index, float? thresholdOverride = null)
    {
        if (index < 0 || index >= _rects.Count)
            return false;
        var (start, end) = Seen;
        // At a threshold of 0.5, a cell from 200 to 300 needs more than 50 in sight: a view
        // starting at 249 shows it, one at 250 doesn't.
        var needed = (EndOf(index) - StartOf(index)) * (thresholdOverride ?? VisibilityThreshold);
        return end - StartOf(index) > needed && EndOf(index) - start > needed;
    }

    private protected void UpdateObjects()
    {
        // New cells come first, so that the second pass gives them their range, events and scale
        // too.
        UpdateNewObjects();
        UpdateKnownObjects();
    }

    private (float Start, float End) Seen => (ScrollRect!.Offset, ScrollRect.Offset + ScrollRect.ViewportSize);

    private (float Start, float End) Kept
    {
        get
        {
            // What is pulled beyond an end keeps its cells.
            var start = Math.Clamp(ScrollRect!.Offset, 0, Math.Max(0, ScrollRect.ContentSize));
            return (start - BufferSize, start + ScrollRect.ViewportSize + BufferSize);
        }
    }

    /// <param name="further">How far beyond the end cells are wanted too.</param>
    private void UpdateNewObjects(float further = 0)
    {
        // Filling a cell may lead back here; the inner call then leaves the work to the outer one.
        if (_isFilling)
            return;
        _isFilling = true;
        EnsureItemPositions();
        var (start, end) = Kept;
        foreach (var index in Between(start, end + further))
        {
            if (!_removedItems.Contains(index) && !_items.ContainsKey(index))
                AddCell(index);
        }
        _isFilling = false;
    }

    private IEnumerable<int> Between(float start, float end)
    {
        // Starts earlier by _longest, since an entry that begins before the range may still reach
        // into it.
        for (var index = FirstAfter(start - _longest); index < Math.Min(Length, _rects.Count); index++)
        {
            if (StartOf(index) > end)
                break;
            if (EndOf(index) >= start)
                yield return index;
        }
    }

    private int FirstAfter(float start)
    {
        // Halves the range, so _rects must be in order of their starts. With starts 0, 100, 200
        // and 300, 150 gives 2; beyond the last start it gives the count.
        var (low, high) = (0, _rects.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (StartOf(middle) < start)
                low = middle + 1;
            else
                high = middle;
        }
        return low;
    }

    private void AddCell(int index)
    {
        var dataIndex = DataIndexOf(index);
        // A cell kept for this index goes before one from the pool, and isn't filled again if it
        // already is.
        _kept.Remove(index, out var kept);
        if ((kept.Cell ?? _poolHelper!.GetObject(_multiCell?.GetPrefabAtIndex(dataIndex))) is not { } cell)
            return;
        if (cell.Box is not { } box)
        {
            Log<ScrollPoolDriver>.Error("The object spawned at index {0} has no box", dataIndex);
            cell.ReturnObjectToPool();
            return;
        }
        UILayoutUtilities.CenterOnPosition(box, _rects[index].Center);
        if (ItemPlacementBehavior == ItemPlacementBehavior.Stretch)
            box.SizeDelta = _rects[index].Size;
        cell.Object.Active = true;
        // Noted before it is filled, so that a cell whose filling throws is still tracked and
        // released later.
        _items[index] = cell;
        _entries[index] = EntryAt(index);
        _buffered = With(_buffered, index);
        try
        {
            if (!kept.IsFilled)
                _cellInit?.SetCellData(cell.Object, dataIndex);
        }
        catch (Exception error)
        {
            Log<ScrollPoolDriver>.Error(error, "The cell at index {0} could not be filled", dataIndex);
        }
        GameEventBus.Instance.Dispatch(new CellAddedEvent(index, cell.Object, this));
    }

    private void UpdateKnownObjects()
    {
        // The loop walks the old range while it builds the new one.
        var (known, visible) = (_buffered, _visible);
        ResetRanges();
        var (start, end) = Kept;
        for (var index = known.Min; index <= known.Max; index++)
        {
            if (!_items.TryGetValue(index, out var cell))
                continue;
            // Comes before the release, so that a cell going away can still be reported as out of
            // sight.
            SendVisibilityUpdateIfNeeded(index, cell.Object);
            if (StartOf(index) > end || EndOf(index) < start)
            {
                // Otherwise Glide would go on moving a cell that is back in its pool.
                _ways.RemoveAll(way => way.Cell == cell.Box);
                cell.ReturnObjectToPool();
                _items.Remove(index);
                _entries.Remove(index);
                GameEventBus.Instance.Dispatch(new CellReleasedEvent(index, cell.Object, this));
                continue;
            }
            _buffered = With(_buffered, index);
            // Any part in sight counts here; VisibilityThreshold matters only for the visibility
            // events.
            if (IsItemVisible(index, 0))
                _visible = With(_visible, index);
            if (ScaleDownFromCenter)
                cell.Place.LocalScale = new(ScaleAt(GetItemScrollPercentage(index)));
        }
        if (_visible != visible)
            GameEventBus.Instance.Dispatch(new CellRangeChangedEvent(this, visible, _visible));
    }

    /// <summary>
    /// Full size in the middle. With a factor of 0.8, a cell at either edge gets 0.9.
    /// </summary>
    private float ScaleAt(float percentage) => 1 + (ScaleDownFactor - 1) * MathF.Abs(0.5f - percentage);

    // 0 at the upper or right edge of what is seen, 1 at the other one.
    private float GetItemScrollPercentage(int index)
    {
        var (start, end) = Seen;
        // From just outside one edge to just outside the other: 700 for a cell of 100 in a view of
        // 600. At 250 to 350 it has passed 350 of them, so 0.5.
        var way = end - start + EndOf(index) - StartOf(index);
        if (way == 0)
            return 0;
        var passed = Math.Clamp((EndOf(index) - start) / way, 0, 1);
        return Axis == 1 ? passed : 1 - passed;
    }

    private void SendVisibilityUpdateIfNeeded(int index, SceneObject cell)
    {
        if (!SendVisibilityEvents)
            return;
        var isVisible = !_removedItems.Contains(index) && IsItemVisible(index);
        if (isVisible)
            OnCellVisibilityPercentage.Raise(new(index, GetItemScrollPercentage(index)));
        // Add and Remove return true only on a change, so this is sent once for each, while the
        // percentage goes out at every update.
        if (isVisible ? _visibleItems.Add(index) : _visibleItems.Remove(index))
            OnCellVisibilityChanged.Raise(new(index, isVisible, cell));
    }

    /// <summary>
    /// Drops the records only: no cell goes back to its pool here, and _visibleItems stays.
    /// </summary>
    private void Forget()
    {
        _ways.Clear();
        _items.Clear();
        _entries.Clear();
        ResetRanges();
    }

    private void ResetRanges() => _buffered = _visible = Nothing;

    private static (int Min, int Max) With((int Min, int Max) range, int index) =>
        (Math.Min(range.Min, index), Math.Max(range.Max, index));
}
