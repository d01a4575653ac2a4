using Brisko.Core.QLogger;
using Lexaloo.Common.Pools;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Follows changes of the list. What stays in it keeps its cell, and nothing moves away under a finger.</summary>
public partial class ScrollPoolDriver
{
    private readonly Dictionary<int, Entry> _entries = [];
    private readonly Dictionary<int, KeptCell> _kept = [];
    private readonly List<Action> _whenRedrawn = [];
    private Routine? _redrawing;
    private bool _isStale;
    private bool _wasRedrawn;

    /// <summary>How much was seen of the list that the reader knows; the view may have another size since.</summary>
    private float _knownViewSize;

    /// <summary>Shows what the delegate has now, or as soon as nothing holds the list any more.</summary>
    public void Redraw() => Redraw(isNewData: true);

    /// <summary>The same for entries that are as they were: cells that stay where they are aren't filled again.</summary>
    internal void Rearrange() => Redraw(isNewData: _isStale);

    private void Redraw(bool isNewData)
    {
        if (!IsInitialized)
        {
            Log<ScrollPoolDriver>.Warn("Attempted to redraw before initialize");
            return;
        }
        if (_isFilling || IsHeld)
        {
            _isStale = true;
            if (Object.IsActive && _redrawing is null or { IsOver: true })
                _redrawing = StartRoutine(RedrawWhenFree());
            return;
        }
        _isStale = false;
        SetPaddings();
        _tweenController.CancelTweensInProgress(shouldForceComplete: true);
        // What stands below a talk may take more room, and pushes it up.
        var seen = FollowsEnd || isNewData && ScrollRect!.ViewportSize == _knownViewSize ? SeenPlaces() : [];
        var wasAtEnd = FollowsEnd && ScrollRect!.Offset + _knownViewSize + NearEnd >= TotalContentSize;
        var former = TakeCells();
        LayOut();
        _knownViewSize = ScrollRect!.ViewportSize;
        if (wasAtEnd)
            ScrollRect!.Offset = Math.Max(0, TotalContentSize - ScrollRect.ViewportSize);
        ShowSomething();
        KeepCells(former, isNewData);
        UpdateObjects();
        foreach (var (cell, _) in _kept.Values)
            cell!.ReturnObjectToPool();
        _kept.Clear();
        GlideFrom(seen);
        ScrollRect!.TriggerDamping();
        PagesChanged?.Invoke();
        if (!_wasRedrawn)
        {
            _wasRedrawn = true;
            _tweenController.StartIntroAnimation(_items, MinBufferedIndex, MaxBufferedIndex, callback: null);
        }
        var waiting = _whenRedrawn.ToArray();
        _whenRedrawn.Clear();
        foreach (var action in waiting)
            action();
    }

    private bool IsHeld =>
        _items.Count > 0 && (Touches.Hold(ItemParent!.Object) || _dataDelegate is { KeepsStill: true });

    // The next frame at the earliest: if each cell changed the list as it is filled, the game would still go on.
    private IEnumerator<object?> RedrawWhenFree()
    {
        yield return Wait.Until(() => !IsHeld);
        if (_isStale)
            Redraw();
    }

    /// <summary>Keeps for later what counts on entries that aren't shown yet.</summary>
    private bool MustWait(Action action)
    {
        if (_isStale && !_isFilling && !IsHeld)
            Redraw();
        if (_isStale)
            _whenRedrawn.Add(action);
        return _isStale;
    }

    // Much may have gone from a list that was scrolled far.
    private void ShowSomething()
    {
        if (ScrollRect!.Offset >= TotalContentSize)
            ScrollRect.Offset = Math.Max(0, TotalContentSize - ScrollRect.ViewportSize);
    }

    private void SetPaddings()
    {
        if (UseViewSizeForPadding)
            BeforePadding = AfterPadding = ScrollRect!.ViewportSize / 2;
    }

    private List<FormerCell> TakeCells()
    {
        var former = new List<FormerCell>(_items.Count);
        foreach (var (index, cell) in _items.OrderBy(static item => item.Key))
        {
            // What has left is in no state to be seen.
            if (_removedItems.Contains(index))
                cell.ReturnObjectToPool();
            else
                former.Add(new(index, _entries[index], cell));
        }
        _removedItems.Clear();
        Forget();
        return former;
    }

    private void KeepCells(List<FormerCell> former, bool isNewData)
    {
        var (start, end) = Kept;
        var wanted = Between(start, end).Select(index => (Index: index, Entry: EntryAt(index))).ToList();
        foreach (var (index, entry) in wanted)
            Keep(index, former.FindIndex(one => one.Entry == entry), isSame: true);
        // The same entry may have come as a new object.
        foreach (var (index, entry) in wanted.Where(one => !_kept.ContainsKey(one.Index)))
            Keep(
                index,
                former.FindIndex(one => one.Index == index && one.Entry.Template == entry.Template),
                isSame: false
            );
        foreach (var (_, _, cell) in former)
            cell.ReturnObjectToPool();

        void Keep(int index, int place, bool isSame)
        {
            if (place < 0)
                return;
            var (formerIndex, _, cell) = former[place];
            _kept[index] = new(cell, IsFilled: isSame && !isNewData && formerIndex == index);
            former.RemoveAt(place);
        }
    }

    private Entry EntryAt(int index)
    {
        var dataIndex = DataIndexOf(index);
        return new(TemplateAt(dataIndex), _cellInit?.GetCellEntry(dataIndex));
    }

    private readonly record struct Entry(SceneObject? Template, object? Data);

    private readonly record struct FormerCell(int Index, Entry Entry, PoolObject Cell);

    private readonly record struct KeptCell(PoolObject? Cell, bool IsFilled);
}
